import type { HomeRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { meterKeyOf } from "#app/model/meters";
import { isCollectorMeter, isRailMeter } from "./kindGroups";

export const isVirtual = (record: HomeRecord): record is VdeviceRecord => "vdeviceId" in record;
const isMeter = (record: HomeRecord): record is MeterRecord => "meterNo" in record;

/** Where a command to this record goes: through which gateway, to which device, for a virtual device its master. */
export function commandTarget(record: HomeRecord): { gatewayKey: string; deviceKey: string } {
  const holder = isVirtual(record) ? record.deviceInfo : record;
  const deviceKey = (isVirtual(record) ? record.masterDeviceKey : record.deviceKey) ?? "";
  // A gateway with channels of its own is reached through itself.
  if (AppData.gatewayMap.has(deviceKey)) return { gatewayKey: deviceKey, deviceKey };
  return { gatewayKey: (holder && "gatewayDeviceKey" in holder && holder.gatewayDeviceKey) || "", deviceKey };
}

/** The wake key of the record that holds this record's state: a channel's master, a collector meter's collector, an ammeter's reading. */
export function stateKeyOf(record: HomeRecord): string {
  const isRead = isMeter(record) ? !isCollectorMeter(record) : isRailMeter(record);
  if (isRead) return `m:${meterKeyOf(record as MeterRecord)}`;
  const { deviceKey } = commandTarget(record);
  return `${AppData.gatewayMap.has(deviceKey) ? "g" : "d"}:${deviceKey}`;
}
