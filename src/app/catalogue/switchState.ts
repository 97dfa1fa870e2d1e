import type { Fields, HomeRecord } from "#app/base/records";
import { callHook } from "./callHook";
import { isVirtual } from "./commandTarget";
import { hasChannelList, switchField } from "./kinds/channels";

/** Whether a device or channel is on, as its kind reads it; one that hasn't told yet is off. */
export const _getSwitchState = (record: HomeRecord): boolean => Boolean(callHook(record, "onOffState"));

/** What the buttons of a control view send to switch a device or channel. */
export function switchCommand(record: HomeRecord, isOn: boolean): Fields {
  if (!isVirtual(record)) return { switch_ch1: isOn };
  const { channel, deviceInfo } = record;
  if (deviceInfo && hasChannelList(deviceInfo)) {
    return { channel_collection: [{ channel: Number(channel), switch: isOn }] };
  }
  return { [switchField(channel)]: isOn };
}
