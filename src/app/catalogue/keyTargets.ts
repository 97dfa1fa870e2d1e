import type { DeviceRecord, Id, VdeviceRecord } from "../base/records";
import { sameId } from "../base/sameId";
import { VdeviceType } from "../base/VdeviceType";
import { AppData } from "../model/AppData";
import { appText } from "../translation/appText";
import { commandTarget } from "./holder";
import { isDoubleCurtain } from "./kindGroups";
import type { TerminalKey } from "./terminalPanel";

type KeyTarget = DeviceRecord | VdeviceRecord;

/** How a key of a terminal keeps its device. */
export type KeyBinding = Pick<
  TerminalKey,
  "button_type" | "icon_id" | "button_deviceKey" | "button_channel" | "button_channel_2" | "button_subtype"
>;

/** Both tracks of a curtain, as if they were its channels. */
const tracksOf = ({ deviceKey, alias = "", roomId, ...device }: DeviceRecord): VdeviceRecord[] =>
  [appText("1路"), appText("2路")].map((word, place) => ({
    ...device,
    vdeviceId: `${deviceKey}/${place + 1}`,
    masterDeviceKey: deviceKey,
    deviceInfo: AppData.deviceMap.get(deviceKey)!,
    channel: place + 1,
    alias: alias + word,
    ...(roomId !== undefined && { roomId }),
  }));

const isMusicZone = ({ type }: VdeviceRecord): boolean => sameId(type, VdeviceType.V_TYPE_BACKGROUND_MUSIC);

/** What keys can control behind a gateway. An adapter's have each track of a curtain by itself, but no music. */
export function keyTargets(gatewayKey: string, isAdapter = false): KeyTarget[] {
  const devices = [...AppData.deviceMap.values()]
    .filter(({ attachInfo }) => !attachInfo?.hasVdevice && attachInfo?.isSupportTouchControlSwitch)
    .flatMap((device): KeyTarget[] => (isAdapter && isDoubleCurtain(device) ? tracksOf(device) : [device]));
  const channels = [...AppData.vDeviceMap.values()].filter(
    (channel) =>
      channel.deviceInfo && (channel.attachInfo?.isSupportTouchControlSwitch || (!isAdapter && isMusicZone(channel))),
  );
  return [...devices, ...channels].filter((target) => commandTarget(target).gatewayKey === gatewayKey);
}

const channelNumber = (channel: Id | undefined): number => (channel === "plc" ? 1 : Number(channel ?? 1));

export function bindingTo(target: KeyTarget): KeyBinding {
  const { button_type, selectedDevice, button_subtype } = target.attachInfo!.touchControl.getDeviceInfo(target);
  return {
    button_type,
    ...selectedDevice,
    button_channel: channelNumber(selectedDevice.button_channel),
    button_subtype,
  };
}

export function isBoundTo({ button_deviceKey, button_channel, button_channel_2 }: KeyBinding, target: KeyTarget) {
  const own = bindingTo(target);
  return (
    own.button_deviceKey === button_deviceKey &&
    sameId(own.button_channel, button_channel) &&
    // Only indoor units have one; two of them may share a channel.
    (own.button_channel_2 === undefined || sameId(own.button_channel_2, button_channel_2))
  );
}
