import type { Id } from "#app/base/records";
import { type EditedRecord, isElecMeter, isLechangeCamera, isMeter, isMusic } from "#app/catalogue/kindGroups";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";

interface IdentityRow {
  label: string;
  value: Id;
  /** Hidden until the user taps the row. */
  isSecret?: boolean;
}

const nameOfGateway = (key: string | undefined) => AppData.gatewayMap.get(key ?? "")?.alias;

/**
 * Returns the name of the gateway that a device or meter is connected to. For a meter `deviceKey` is the key of its
 * gateway.
 */
export function gatewayNameOf(record: EditedRecord): string | undefined {
  if (isLechangeCamera(record)) return undefined;
  return nameOfGateway(isElecMeter(record) ? record.deviceKey : record.gatewayDeviceKey);
}

/** Returns the rows that identify this device. Missing values have no row. */
export function identityRows(record: EditedRecord): IdentityRow[] {
  const { typeName, aid, password, sn, deviceKey, swVersion, mcuVersion, meterNo } = record;
  const music = isMusic(record);
  const meter = isMeter(record);
  const rows: [label: string, value: Id | undefined | false, isSecret?: boolean][] = [
    [appText("类型："), !music && typeName],
    [appText("A："), aid],
    [appText("P："), aid && password, true],
    [appText("SN："), !music && sn],
    [appText("DK："), !music && !meter && deviceKey],
    // `CameraVersionRow` shows the version of these cameras.
    [appText("版本："), !isLechangeCamera(record) && swVersion],
    [appText("MCU版本："), mcuVersion],
    [appText("表号："), meter && meterNo],
  ];
  return rows.flatMap(([label, value, isSecret]) => (value ? [{ label, value, isSecret }] : []));
}
