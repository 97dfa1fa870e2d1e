import { useState } from "react";
import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { WiFiDeviceTopicKey } from "#app/base/WiFiDeviceTopicKey";
import { addDevice } from "#app/communication/requests/DeviceRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { closeAddingPages } from "#app/pages/adding/form/closeAddingPages";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import type { WifiFormInputs } from "#app/pages/adding/form/openAdding";
import { openWifiSetup } from "#app/pages/adding/form/openWifiSetup";
import { useClassRow } from "#app/pages/adding/form/useClassRow";
import { appText, isEng } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useRequest } from "#app/widgets/hooks/useRequest";

/** Form to register a Wi-Fi device in the cloud, which returns the broker that the device must use. */
export function AddWifiDevice({
  navigator,
  route,
  deviceKey: known,
  deviceData,
  isCanEdit,
}: PageProps & WifiFormInputs) {
  const { gatewayDeviceKey, wifiName = "" } = deviceData;
  const isMetered = gatewayDeviceKey === WiFiDeviceTopicKey.WIFIPLUG;
  const { row: nameRow, name } = useNameRow();
  const { row: roomRow, roomId = null } = useRoomRow();
  const {
    row: classRow,
    dialog,
    loadingOverlay: reading,
    tag,
  } = useClassRow(navigator, { title: appText("正在查询") });
  const [deviceKey, setDeviceKey] = useState(known);
  /** The added device, until the user has confirmed or canceled the network setup. */
  const [added, setAdded] = useState<{ deviceKey: string; broker: Fields }>();
  const [isRegistered, setRegistered] = useState(false);
  const { sendRequest, loadingOverlay } = useRequest();

  const submit = () => {
    const own = { deviceKey, roomId, alias: name, channel: "wifi-m", houseId: AppData.houseId, gatewayDeviceKey };
    sendRequest<ReplyOf<typeof addDevice>>({
      title: appText("正在查询"),
      send: (ok, fail) => addDevice({ ...own, ...(isMetered && { tag }) }, ok, fail),
      done({ brokerInfo }) {
        setRegistered(true);
        const broker = parseRecord(brokerInfo);
        if (broker) setAdded({ deviceKey, broker: { domain: AppData.domain, ...broker } });
        else toastShow(appText("设备注册未返回broker信息"));
      },
    });
  };
  const openNetworkSetup = () => {
    const done = () => toastShow(appText("添加设备成功，设备正在联网中"));
    openWifiSetup(navigator, { deviceData, ...added!, done });
    closeAddingPages(navigator, route);
  };
  const keyRow = { label: appText("DK："), value: deviceKey };
  return (
    <AddingPage
      navigator={navigator}
      rows={[
        nameRow,
        isCanEdit ? { ...keyRow, change: setDeviceKey, placeholder: appText("输入设备DK") } : keyRow,
        roomRow,
        isMetered && classRow,
      ]}
      errors={[!name && appText("名称不能为空"), ...deviceNameErrors(name)]}
      submit={submit}
      canLeave={isRegistered}
    >
      {isCanEdit && (
        <p className="note">
          {appText("注：可在设备二维码中查找设备DK或者在系统设置的WiFi列表中查看")}
          {wifiName}
          {appText("为前缀的设备热点")}
          {!isEng() && appText("，") + wifiName + appText("后为设备DK")}
        </p>
      )}
      {dialog}
      <PopUpBoxModal
        visible={added !== undefined}
        tipMessage={appText("添加设备成功，请点击下一步为设备配置网络")}
        okButtonText={appText("下一步")}
        okButtonAction={openNetworkSetup}
        cancleButtonAction={() => setAdded(undefined)}
      />
      {reading}
      {loadingOverlay}
    </AddingPage>
  );
}
