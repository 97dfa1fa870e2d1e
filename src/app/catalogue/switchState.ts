import type { Fields, HomeRecord } from "#app/base/records";
import { callHook } from "./callHook";
import { isVirtual } from "./commandTarget";
import { hasChannelList, switchField } from "./kinds/channels";

/** Returns whether a device or channel is on, false if it hasn't reported yet. */
export const _getSwitchState = (record: HomeRecord): boolean => Boolean(callHook(record, "onOffState"));

/** Returns the command of the on and off buttons in a control view. */
export function switchCommand(record: HomeRecord, isOn: boolean): Fields {
  if (!isVirtual(record)) return { switch_ch1: isOn };
  const { channel, deviceInfo } = record;
  if (deviceInfo && hasChannelList(deviceInfo)) {
    return { channel_collection: [{ channel: Number(channel), switch: isOn }] };
  }
  return { [switchField(channel)]: isOn };
}
