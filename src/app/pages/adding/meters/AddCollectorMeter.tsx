import { useState } from "react";
import { meterCollectors } from "#app/catalogue/adding/addingOptions";
import { addCollectorMeter } from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import { useNameRow, useRoomRow } from "#app/pages/adding/form/addingRows";
import { deviceNameErrors } from "#app/pages/adding/form/deviceNameErrors";
import type { AddDeviceRouteParams } from "#app/pages/adding/form/openAdding";
import { useAddDevice } from "#app/pages/adding/form/useAddDevice";
import { appText } from "#app/translation/appText";
import { useMeterNumberRow } from "./useMeterNumberRow";
import { useOptionRow } from "./useOptionRow";

/** The cloud has the same code for both. */
const METER_TYPES = ["三相电表", "单相电表"].map((name) => ({ title: appText(name), value: "40" }));
/** How a collector reads its meters: at 2400 bps, without converting the values. */
const METER_SETTINGS = { meterCommrate: "01", voltageRatio: 1, currentRatio: 1, meterProtocol: "02" };

/** Form to add an electricity meter that is read through a collector. */
export function AddCollectorMeter({ navigator, ...params }: PageProps & AddDeviceRouteParams) {
  const { name, ...naming } = useNameRow();
  const meter = useMeterNumberRow("numeric");
  const [collectors] = useState(() =>
    meterCollectors().map(({ alias = "", deviceKey }) => ({ title: alias, value: deviceKey })),
  );
  const collector = useOptionRow({ label: "采集器：", placeholder: "请选择", choices: collectors });
  const type = useOptionRow({ label: "电表类型：", placeholder: "请选择", choices: METER_TYPES });
  const { roomId, ...room } = useRoomRow(params);
  const { add, loadingOverlay } = useAddDevice(navigator);

  const submit = () => {
    const body = {
      ...{ roomId, houseId: AppData.houseId, meterAddress: meter.number, meterName: name },
      ...{ meterType: type.chosen?.value, deviceKey: collector.chosen?.value },
      ...METER_SETTINGS,
    };
    add((ok, fail) => addCollectorMeter(body, ok, fail));
  };
  return (
    <AddingPage
      navigator={navigator}
      rows={[naming.row, meter.row, collector.row, room.row, type.row]}
      errors={[
        !name && appText("名称不能为空"),
        !type.chosen && appText("请选择设备类型"),
        !collector.chosen && appText("请选择采集器"),
        meter.error,
        ...deviceNameErrors(name),
        roomId === undefined && appText("请选择一个房间"),
      ]}
      submit={submit}
    >
      {loadingOverlay}
    </AddingPage>
  );
}
