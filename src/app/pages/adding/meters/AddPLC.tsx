import { useState } from "react";
import { emit } from "#app/base/events";
import {
  addingOption,
  canReplace,
  hasScreen,
  isAddedWithEnergyClass,
  transportOf,
} from "#app/catalogue/adding/addingOptions";
import { readCode } from "#app/catalogue/adding/deviceCode";
import { addDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useGatewayRow, useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import type { CodeInputs } from "#app/pages/adding/form/openAdding";
import { useClassRow } from "#app/pages/adding/form/useClassRow";
import { type Identity, useDeviceLookup } from "#app/pages/adding/form/useDeviceLookup";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { useRequiredOptionRow } from "./useRequiredOptionRow";

/** Default energy classes for an account that has none. */
export const DEFAULT_ENERGY_CLASSES = ["冰箱", "空调", "洗衣机", "电视", "其他", "自定义"];

/** Form to add a device behind a gateway, by the A/P code on its box. */
export function AddPLC({ navigator, route, ...params }: PageProps & CodeInputs) {
  const { isReplace, scanResult } = params;
  const [code] = useState(() => readCode(scanResult));
  const { aid = "", password = "" } = code;
  const { name, setName, ...naming } = useNameRow();
  const { found, sn, deviceKey, identify } = useDeviceLookup(code, setName);
  const gateway = useGatewayRow(isReplace ? params.gatewayDeviceKey : undefined);
  const room = useRoomRow(params);
  const kind = useRequiredOptionRow(found?.sn, gateway.gatewayDeviceKey);
  const energy = useClassRow(navigator, { defaultClasses: DEFAULT_ENERGY_CLASSES });
  const isMetered = isAddedWithEnergyClass(found?.sn);
  const { sendRequest, loadingOverlay } = useRequest();

  const submit = () => {
    const body = {
      ...{ roomId: room.roomId, firm: null, alias: name },
      ...{ houseId: AppData.houseId, gatewayDeviceKey: gateway.gatewayDeviceKey, aid, password },
      ...{ slaveDevice: null, flag: isReplace ? 1 : null },
      ...(isMetered && { tag: energy.tag }),
      ...kind.body,
    };
    sendRequest<Identity>({
      title: appText("正在添加"),
      send(ok, fail) {
        const add = (device: Identity) =>
          addDevice({ ...body, ...device, channel: transportOf(device.sn) }, () => ok(device), fail);
        identify(
          (device) => {
            // The device was unknown until now, so the form couldn't show the row for its option.
            const option = found ? undefined : addingOption(device.sn);
            if (isReplace && !canReplace(device.sn, params.sn)) fail(appText("选择相同类型设备替换"));
            else if (option) fail(appText(option.error));
            else add(device);
          },
          // The data in the code may be sufficient.
          isReplace ? fail : () => add({ sn, deviceKey }),
        );
      },
      okToast: appText("添加设备成功"),
      done({ sn, deviceKey }) {
        if (isReplace) emit("replace", { mType: "1", mDeviceKey: deviceKey, isLcd: hasScreen(sn) });
        navigator.pop();
      },
    });
  };
  return (
    <AddingPage
      navigator={navigator}
      rows={[
        naming.row,
        aid !== "" && { label: appText("A ："), value: aid },
        aid !== "" && { label: appText("P ："), value: password },
        kind.isFirst && { ...kind.row, isLocked: isReplace },
        gateway.row,
        room.row,
        !kind.isFirst && kind.row,
        isMetered && energy.row,
      ]}
      errors={[
        !name && appText("名称不能为空"),
        kind.isFirst && kind.error,
        ...deviceNameErrors(name),
        gateway.gatewayDeviceKey === undefined && appText("请选择一个在线网关"),
        room.roomId === undefined && appText("请选择一个房间"),
        kind.error,
        isReplace && !canReplace(sn, params.sn) && appText("选择相同类型设备替换"),
      ]}
      submit={submit}
    >
      {energy.dialog}
      {loadingOverlay}
    </AddingPage>
  );
}
