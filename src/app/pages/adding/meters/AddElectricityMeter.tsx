import { addDevice } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/registers";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useGatewayRow, useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { nameFaults } from "#app/pages/adding/form/nameFaults";
import type { AddDeviceRouteParams } from "#app/pages/adding/form/openAdding";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { useNumberRow } from "./useNumberRow";

/** Adds an electricity meter that a gateway reads itself. */
export function AddElectricityMeter({ navigator, route, ...params }: PageProps & AddDeviceRouteParams) {
  const { name, ...naming } = useNameRow();
  const meter = useNumberRow();
  const { gatewayDeviceKey, ...gateway } = useGatewayRow();
  const { roomId, ...room } = useRoomRow(params);
  const { ask, cover } = useRequest();

  const submit = () => {
    const { houseId } = AppData;
    const body = { roomId, channel: "hplc", houseId, gatewayDeviceKey, meterNo: meter.number, alias: name };
    ask({
      title: appText("正在添加"),
      send: (ok, fail) => addDevice(body, ok, fail),
      okToast: appText("添加设备成功"),
      done: () => navigator.remove(route),
    });
  };
  return (
    <AddingPage
      navigator={navigator}
      rows={[naming.row, meter.row, gateway.row, room.row]}
      faults={[
        !name && appText("名称不能为空"),
        meter.fault,
        ...nameFaults(name),
        gatewayDeviceKey === undefined && appText("请选择一个在线网关"),
        roomId === undefined && appText("请选择一个房间"),
      ]}
      submit={submit}
    >
      {cover}
    </AddingPage>
  );
}
