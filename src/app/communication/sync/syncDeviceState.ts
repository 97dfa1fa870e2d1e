import { emit } from "#app/base/events";
import { hasValue } from "#app/base/hasValue";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, DeviceReport, VdeviceRecord, VersionEntry } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { notifyRecordChanged } from "#app/model/recordChanges";
import { recordKey } from "#app/model/recordKey";
import { changeState } from "#app/model/stateInfo";
import { defaultStateRule, stateRuleOf } from "./stateRules";

/** Merges two version lists: one version per type, in the order in which the types were first reported. */
export function writeVersionCollection(stored: unknown, reported: unknown): VersionEntry[] {
  const versions = new Map<string, string>();
  for (const { type, version } of [...recordsIn(stored), ...recordsIn(reported)]) {
    if (hasValue(type)) versions.set(type, version);
  }
  return [...versions].map(([type, version]) => ({ type, version }));
}

function storeVersions(record: DeviceRecord, { metadata }: DeviceReport): void {
  if (!metadata) return;
  record.swVersion = metadata.softwareVersion ?? record.swVersion;
  record.versionCollection = writeVersionCollection(record.versionCollection, metadata.version_collection);
}

/** Notifies only after a change: gateways report often, and a home has many devices. */
function setOffline(record: DeviceRecord | VdeviceRecord, offline: boolean): void {
  if ([record.offline, record.offlineState].some((old) => Boolean(old) !== offline))
    notifyRecordChanged(recordKey(record));
  record.offline = offline;
  record.offlineState = offline;
}

function syncGateway(gateway: DeviceRecord, report: DeviceReport): void {
  const key = gateway.deviceKey;
  const offline = report.offline ?? false;
  gateway.offline = offline;
  if (typeof report.offline !== "boolean") storeVersions(gateway, report);
  if (gateway.attachInfo?.fourInch) {
    changeState(gateway, (state) => defaultStateRule(state, report, gateway));
  }
  notifyRecordChanged(`g:${key}`);
  for (const device of AppData.deviceMap.values()) {
    if (device.gatewayDeviceKey === key) setOffline(device, offline);
  }
  for (const vdevice of AppData.vDeviceMap.values()) {
    const master = vdevice.deviceInfo;
    if (master?.gatewayDeviceKey === key || master?.deviceKey === key) setOffline(vdevice, offline);
  }
  emit("intercom", "更新了网关");
}

function syncIndoorStation(station: DeviceRecord, { offline, metadata }: DeviceReport): void {
  station.offline = offline ?? false;
  if (typeof offline !== "boolean") station.swVersion = metadata?.softwareVersion ?? station.swVersion;
  notifyRecordChanged(`d:${station.deviceKey}`);
  emit("intercom", "更新了室内机");
}

function syncDevice(device: DeviceRecord, report: DeviceReport): void {
  storeVersions(device, report);
  device.saysOffline = report.offline ?? false;
  const rule = stateRuleOf(device);
  changeState(device, (state) => (rule ?? defaultStateRule)(state, report, device));
  // Devices with a separate rule go offline and online only with their gateway.
  if (!rule) {
    setOffline(device, report.offline ?? false);
    if (device.attachInfo?.reportsForChannels) {
      for (const vdevice of device.vdeviceList ?? []) setOffline(vdevice, report.offline ?? false);
    }
  }
  notifyRecordChanged(`d:${device.deviceKey}`);
}

/** Merges a report into its device's record. */
export function syncDeviceState(report: DeviceReport): void {
  const key = String(report.deviceKey);
  const gateway = AppData.gatewayMap.get(key);
  const station = AppData.intercomMap.get(key);
  const device = AppData.deviceMap.get(key);
  if (gateway) syncGateway(gateway, report);
  else if (station) syncIndoorStation(station, report);
  else if (device) syncDevice(device, report);
}
