import { sameId } from "#app/base/sameId";
import { VdeviceType } from "#app/base/VdeviceType";
import { isVirtual } from "../commandTarget";
import { channelNumber, devicesBehind, type GatewayChild, splitIntoTracks } from "../slaveDevices";
import type { TerminalKey } from "./terminalPanel";

/** The fields in which a terminal's button stores its device. */
export type KeyBinding = Pick<
  TerminalKey,
  "button_type" | "icon_id" | "button_deviceKey" | "button_channel" | "button_channel_2" | "button_subtype"
>;

const isMusicZone = (record: GatewayChild): boolean =>
  isVirtual(record) && sameId(record.type, VdeviceType.V_TYPE_BACKGROUND_MUSIC);

/**
 * Returns the devices behind a gateway that buttons can control. Those of a panel adapter control the tracks of a
 * curtain separately, but no music.
 */
export function keyTargets(gatewayKey: string, isAdapter = false): GatewayChild[] {
  const targets = devicesBehind(
    gatewayKey,
    (kind, record) => kind.isSupportTouchControlSwitch || (!isAdapter && isMusicZone(record)),
  );
  return isAdapter ? splitIntoTracks(targets) : targets;
}

export function bindingTo(target: GatewayChild): KeyBinding {
  const { button_type, selectedDevice, button_subtype } = target.attachInfo!.touchControl.getDeviceInfo(target);
  return {
    button_type,
    ...selectedDevice,
    button_channel: channelNumber(selectedDevice.button_channel),
    button_subtype,
  };
}

export function isBoundTo({ button_deviceKey, button_channel, button_channel_2 }: KeyBinding, target: GatewayChild) {
  const binding = bindingTo(target);
  return (
    binding.button_deviceKey === button_deviceKey &&
    sameId(binding.button_channel, button_channel) &&
    // Only indoor units have a second channel, the address of their outdoor unit. Two of them may have the same first
    // channel.
    (binding.button_channel_2 === undefined || sameId(binding.button_channel_2, button_channel_2))
  );
}
