import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { socketTypeCode } from "#app/catalogue/adding/addableKinds";
import { addDevice, getDeviceInfo } from "#app/communication/requests/DeviceRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { closeAddingPages } from "#app/pages/adding/form/closeAddingPages";
import { hostSettings } from "#app/platform/hostSettings";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import type { SocketFormInputs } from "./openSocketForm";
import "./addByType.css";

/** Data of the socket with this aid. */
interface Identity {
  aid: string;
  sn: string;
  deviceKey: string;
}

export function AddBlueToothSocketPage({
  navigator,
  route,
  imgUrl,
  deviceAid,
  currentGatewayDk,
  deviceType,
}: PageProps & SocketFormInputs) {
  const { row: nameRow, name, setName } = useNameRow();
  const { row: roomRow, roomId = "" } = useRoomRow();
  const [aid, setAid] = useState(deviceAid);
  const [known] = useState(() => new Map<string, Identity>());
  const { sendRequest, loadingOverlay } = useRequest();

  const lookUp = (title: string, then: (identity: Identity, typeName: string) => void) =>
    sendRequest<ReplyOf<typeof getDeviceInfo>>({
      title,
      isRead: true,
      send: (ok, fail) => getDeviceInfo({ aid }, ok, fail),
      done({ sn, deviceKey, typeName }) {
        if (!deviceKey) return toastShow(appText("信息不全"));
        const identity = { aid, sn: String(sn ?? ""), deviceKey: String(deviceKey) };
        known.set(aid, identity);
        then(identity, String(typeName ?? ""));
      },
    });
  useOnMount(() => lookUp(appText("加载中"), (_, typeName) => setName(typeName)));

  const add = (identity: Identity) =>
    sendRequest({
      title: appText("正在添加"),
      send: (ok, fail) =>
        addDevice(
          {
            alias: name,
            ...identity,
            password: hostSettings.socketPassword,
            gatewayDeviceKey: currentGatewayDk,
            roomId,
            channel: "ble",
            houseId: AppData.houseId,
            typeCode: socketTypeCode(deviceType),
          },
          ok,
          fail,
        ),
      okToast: appText("添加设备成功"),
      done: () => closeAddingPages(navigator, route),
    });
  const submit = () => {
    // The socket that the gateway found can be added even if the cloud doesn't know it.
    const identity = known.get(aid) ?? (aid === deviceAid ? { aid, sn: "", deviceKey: "" } : undefined);
    // A different aid belongs to another socket, whose key must be requested first.
    if (identity) add(identity);
    else lookUp(appText("正在添加"), add);
  };

  const aidRow = { label: appText("A："), value: aid, change: setAid, placeholder: appText("点击输入设备aid") };
  return (
    <AddingPage
      navigator={navigator}
      submitText={appText("完成")}
      head={
        <div className="foundsocket">
          <Picture name={imgUrl} look="plain" />
        </div>
      }
      rows={[nameRow, aidRow, roomRow]}
      errors={[!name && appText("名称不能为空"), !aid && appText("aid不能为空")]}
      submit={submit}
    >
      {loadingOverlay}
    </AddingPage>
  );
}
