import type { Id } from "#app/base/records";
import { type EditedRecord, isElecMeter, isLechangeCamera, isMeter, isMusic } from "#app/catalogue/kindGroups";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";

interface IdentityRow {
  label: string;
  value: Id;
  /** Shown only when asked for. */
  isSecret?: boolean;
}

const nameOfGateway = (key: string | undefined) => AppData.gatewayMap.get(key ?? "")?.alias;

/** The gateway that a device or meter hangs on; a meter names its own. */
export function gatewayNameOf(record: EditedRecord): string | undefined {
  if (isLechangeCamera(record)) return undefined;
  return nameOfGateway(isElecMeter(record) ? record.deviceKey : record.gatewayDeviceKey);
}

/** What tells this device from all others; what it lacks has no row. */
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
    // A camera has a row of its own for what it runs.
    [appText("版本："), !isLechangeCamera(record) && swVersion],
    [appText("MCU版本："), mcuVersion],
    [appText("表号："), meter && meterNo],
  ];
  return rows.flatMap(([label, value, isSecret]) => (value ? [{ label, value, isSecret }] : []));
}
