import { appDeviceSn, typeCodeOf } from "../base/appDeviceSn";
import { DeviceType } from "../base/DeviceType";
import type { Fields, HomeRecord, VdeviceRecord } from "../base/records";
import { stateOf } from "../model/stateInfo";
import { isVirtual } from "./DataConvertCenter";
import { channelEntry } from "./kinds/channels";

/** The on state of a channel whose master reports a list of channels; absent without an entry. */
export const getSwitchState = (record: VdeviceRecord): boolean | undefined =>
  channelEntry(stateOf(record).function, record.channel)?.["switch"];

/** The on state of a device or channel: true, false or absent, which counts as off. */
export function _getSwitchState(record: HomeRecord): boolean | undefined {
  const state = stateOf(record).function;
  if (!isVirtual(record)) return state["switch_ch1"];
  if (record.deviceInfo?.deviceType === DeviceType.TYPE_FOUR_WAY_SWITCH_CT) return getSwitchState(record);
  return state[`switch_ch${record.channel}`];
}

/** What switches a device or channel on or off. */
export function switchCommand(record: HomeRecord, isOn: boolean): Fields {
  if (!isVirtual(record)) return { switch_ch1: isOn };
  const { typecode, sn } = record.deviceInfo ?? {};
  if (appDeviceSn.switch4wayCtTypeCodeArray.has(typecode ?? typeCodeOf(sn))) {
    return { channel_collection: [{ channel: Number(record.channel), switch: isOn }] };
  }
  return { [`switch_ch${record.channel}`]: isOn };
}
