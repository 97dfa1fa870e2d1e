import type { HomeRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { meterKeyOf } from "#app/model/meters";
import { isCollectorMeter, isRailMeter } from "./kindGroups";

export const isVirtual = (record: HomeRecord): record is VdeviceRecord => "vdeviceId" in record;
const isMeter = (record: HomeRecord): record is MeterRecord => "meterNo" in record;

/**
 * Returns the gateway and the device for a command to this record. Virtual devices are commanded through their master.
 */
export function commandTarget(record: HomeRecord): { gatewayKey: string; deviceKey: string } {
  const device = isVirtual(record) ? record.deviceInfo : record;
  const deviceKey = (isVirtual(record) ? record.masterDeviceKey : record.deviceKey) ?? "";
  // A gateway with its own channels is its own gateway.
  if (AppData.gatewayMap.has(deviceKey)) return { gatewayKey: deviceKey, deviceKey };
  return { gatewayKey: (device && "gatewayDeviceKey" in device && device.gatewayDeviceKey) || "", deviceKey };
}

/**
 * Returns the key of the record that contains this record's state: for a channel its master, for a collector meter the
 * collector, for other meters the reading. Cards subscribe to this key.
 */
export function stateKeyOf(record: HomeRecord): string {
  const isRead = isMeter(record) ? !isCollectorMeter(record) : isRailMeter(record);
  if (isRead) return `m:${meterKeyOf(record as MeterRecord)}`;
  const { deviceKey } = commandTarget(record);
  return `${AppData.gatewayMap.has(deviceKey) ? "g" : "d"}:${deviceKey}`;
}
