import { asString } from "#app/base/asString";
import type { Fields } from "#app/base/records";
import { addDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useGatewayRow, useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import type { AddDeviceRouteParams } from "#app/pages/adding/form/openAdding";
import { useAddDevice } from "#app/pages/adding/form/useAddDevice";
import { appText } from "#app/translation/appText";

/** Form to add a music host that was found, with a name, gateway and room. */
export function AddBackgroundMusic({
  navigator,
  deviceInfo,
  roomId: wanted,
  roomName,
}: PageProps & AddDeviceRouteParams & { deviceInfo: Fields }) {
  const { row: nameRow, name } = useNameRow(asString(deviceInfo["deviceName"]));
  const { row: gatewayRow, gatewayDeviceKey = null } = useGatewayRow();
  const { row: roomRow, roomId } = useRoomRow({ roomId: wanted, roomName });
  const { add, loadingOverlay } = useAddDevice(navigator);

  const submit = () => {
    const { deviceId } = deviceInfo;
    const own = { alias: name, sn: `BA-${deviceId}`, deviceKey: deviceId, roomId };
    const body = { ...own, channel: "wifi-w", houseId: AppData.houseId, gatewayDeviceKey };
    add((ok, fail) => addDevice(body, ok, fail));
  };
  return (
    <AddingPage
      navigator={navigator}
      rows={[nameRow, gatewayRow, roomRow]}
      errors={[
        !name && appText("名称不能为空"),
        ...deviceNameErrors(name),
        roomId === undefined && appText("请选择一个房间"),
      ]}
      submit={submit}
    >
      {loadingOverlay}
    </AddingPage>
  );
}
