import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields, Id } from "#app/base/records";
import { type SlaveDevice, slaveName } from "#app/catalogue/slaveDevices";
import { stateOf } from "#app/model/stateInfo";
import { textInContext } from "#app/translation/appText";

/**
 * Function of a button, in the panel's format: control a device, run a scene, or only report that the button was pressed.
 */
export interface TouchKeyEntry extends Partial<Omit<SlaveDevice, "channel">> {
  /** Number of the button, `undefined` if it has no function yet. */
  channel?: Id;
  scene_mode_ctrl_collection?: Fields[];
}

/** Returns the function of a button from the panel's record. */
export const touchKeyEntry = (panel: DeviceRecord, key: number): TouchKeyEntry =>
  recordsIn(stateOf(panel).configuration["configlist"]).find(({ channel }) => Number(channel) === key) ?? {};

export type KeyMode = "device" | "report" | "scene";

/** Returns what a button does, `undefined` if it has no function yet. */
export function keyModeOf({
  channel,
  slave_deviceKey,
  scene_mode_ctrl_collection,
}: TouchKeyEntry): KeyMode | undefined {
  if (slave_deviceKey) return "device";
  if (slave_deviceKey === "" && channel !== undefined) return "report";
  // The cloud sends `null` for missing fields.
  return scene_mode_ctrl_collection ? "scene" : undefined;
}

/** Returns the entry for a button that reports to the cloud when it is pressed. */
export const reportEntry = (channel: number): TouchKeyEntry => ({ channel, slave_deviceKey: "", slave_channel: 1 });

/** Returns the name of the device that a button controls, or its other function. `undefined` if it has none. */
export function keyActionText({ gatewayDeviceKey }: DeviceRecord, entry: TouchKeyEntry): string | undefined {
  const mode = keyModeOf(entry);
  if (mode === "device") return slaveName(gatewayDeviceKey, entry);
  return mode && textInContext("editor", mode === "report" ? "上报平台" : "情景模式");
}
