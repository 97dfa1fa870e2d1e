import { addDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useGatewayRow, useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import type { AddDeviceRouteParams } from "#app/pages/adding/form/openAdding";
import { useAddDevice } from "#app/pages/adding/form/useAddDevice";
import { appText } from "#app/translation/appText";
import { useMeterNumberRow } from "./useMeterNumberRow";

/** Form to add an electricity meter that a gateway reads directly. */
export function AddElectricityMeter({ navigator, ...params }: PageProps & AddDeviceRouteParams) {
  const { name, ...naming } = useNameRow();
  const meter = useMeterNumberRow();
  const { gatewayDeviceKey, ...gateway } = useGatewayRow();
  const { roomId, ...room } = useRoomRow(params);
  const { add, loadingOverlay } = useAddDevice(navigator);

  const submit = () => {
    const { houseId } = AppData;
    const body = { roomId, channel: "hplc", houseId, gatewayDeviceKey, meterNo: meter.number, alias: name };
    add((ok, fail) => addDevice(body, ok, fail));
  };
  return (
    <AddingPage
      navigator={navigator}
      rows={[naming.row, meter.row, gateway.row, room.row]}
      errors={[
        !name && appText("名称不能为空"),
        meter.error,
        ...deviceNameErrors(name),
        gatewayDeviceKey === undefined && appText("请选择一个在线网关"),
        roomId === undefined && appText("请选择一个房间"),
      ]}
      submit={submit}
    >
      {loadingOverlay}
    </AddingPage>
  );
}
