import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields, Id } from "#app/base/records";
import { type SlaveDevice, slaveName } from "#app/catalogue/slaveDevices";
import { stateOf } from "#app/model/stateInfo";
import { textAbout } from "#app/translation/appText";

/** What a key does, as its panel keeps it: it drives something, runs a scene, or only tells that it was pressed. */
export interface KeyEntry extends Partial<Omit<SlaveDevice, "channel">> {
  /** The key's number; one that does nothing yet has none. */
  channel?: Id;
  scene_mode_ctrl_collection?: Fields[];
}

/** What this key does, as the panel's record has it. */
export const touchKeyEntry = (panel: DeviceRecord, key: number): KeyEntry =>
  recordsIn(stateOf(panel).configuration["configlist"]).find(({ channel }) => Number(channel) === key) ?? {};

export type KeyMode = "device" | "report" | "scene";

export function modeOf({ channel, slave_deviceKey, scene_mode_ctrl_collection }: KeyEntry): KeyMode | undefined {
  if (slave_deviceKey) return "device";
  if (slave_deviceKey === "" && channel !== undefined) return "report";
  // The cloud has null for what is absent.
  return scene_mode_ctrl_collection ? "scene" : undefined;
}

/** How a key's record says that its presses are told to the cloud. */
export const reporting = (channel: number): KeyEntry => ({ channel, slave_deviceKey: "", slave_channel: 1 });

/** What a key drives, by its name, or what else it does; nothing for one that has nothing to do. */
export function keyActionText({ gatewayDeviceKey }: DeviceRecord, entry: KeyEntry): string | undefined {
  const mode = modeOf(entry);
  if (mode === "device") return slaveName(gatewayDeviceKey, entry);
  return mode && textAbout("editor", mode === "report" ? "上报平台" : "情景模式");
}
