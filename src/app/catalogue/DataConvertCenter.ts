import type { DeviceRecord, Fields, HomeRecord } from "../base/records";

/** Kinds and states without an on/off value; counts as on wherever it is tested. */
export const NO_SWITCH_STATE = "无开关状态";

export function addAttachInfo(_device: DeviceRecord): void {}
export function addDeviceState(_device: DeviceRecord): void {}
export function addAttachInfos(): void {}

/** Picture for device lists. */
export const requireDeviceStateImage = (_record: HomeRecord): string => "common/unknown_device.png";
/** State picture for cards and control pages. */
export const requireDeviceOnOffStateImage = (_record: HomeRecord): string | undefined => "common/unknown_device.png";
export const requireDeviceOnOffState = (_record: HomeRecord): boolean | typeof NO_SWITCH_STATE => false;
/** State text of a card; none when offline. */
export const setCardState = (_record: HomeRecord): string | undefined => undefined;
/** "离线" or "休眠", translated. */
export const getDeviceOfflineText = (_record: HomeRecord): string => "离线";
/** Display length of a card text. */
export const getsActualStrLength = (text: string | undefined): number => text?.length ?? 0;

/** Where a command to this record goes: through which gateway, to which device, for a virtual device its master. */
export const commandTarget = (_record: HomeRecord): { gatewayKey: string; deviceKey: string } => ({
  gatewayKey: "",
  deviceKey: "",
});

/** Commands a device on or off by its descriptor. */
export type SwitchFunction = (isOn: boolean) => Fields;

export const stateKeyOf = (record: HomeRecord): string =>
  "masterDeviceKey" in record ? `d:${record.masterDeviceKey}` : `d:${record.deviceKey}`;
