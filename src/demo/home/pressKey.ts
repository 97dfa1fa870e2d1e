import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { looselyEqual } from "#app/model/DataOperationTool";
import type { Device } from "../devices/Device";
import { kindOf, onOffCommand } from "../devices/deviceKinds";
import type { KeyAction, KeyPress, KeyTarget } from "../devices/KeyPress";
import type { Home } from "./Home";

/** Whether a state is already the one that a command would set. */
function isSo(state: unknown, wanted: unknown): boolean {
  if (Array.isArray(wanted)) return wanted.every((entry) => recordsIn(state).some((one) => isSo(one, entry)));
  if (!isRecord(wanted)) return looselyEqual(state, wanted);
  return isRecord(state) && Object.entries(wanted).every(([field, value]) => isSo(state[field], value));
}

function turn(home: Home, { deviceKey, ...channel }: KeyTarget, isOn?: boolean): Fields[] {
  const device = home.find(deviceKey);
  if (!device) return [];
  const { sn } = device.record;
  const { current_percent, ...others } = device.state.function;
  // Some curtains report their position under another name.
  const state = { ...others, ...(current_percent !== undefined && { curtain_percent: current_percent }) };
  const isOff = kindOf(sn)?.isOff?.(state, Number(channel.channel)) ?? isSo(state, onOffCommand(sn, false, channel));
  const wish = isOn ?? isOff;
  const command = onOffCommand(sn, wish, channel);
  return command ? [{ deviceKey, function: command }] : [];
}

function actionsOf(home: Home, { type, deviceKey, ...control }: Fields): Fields[] {
  const { ch, switch_ch1 } = control;
  const isSwitch = looselyEqual(type, 0);
  return isSwitch ? turn(home, { deviceKey, channel: ch }, switch_ch1 === true) : [{ deviceKey, function: control }];
}

/** Executes the action of a panel's key, or of a sensor, on other devices. */
export function runKeyDeed(home: Home, { toggles = [], actions = [], controls = [] }: KeyAction): void {
  const all = [
    ...toggles.flatMap((target) => turn(home, target)),
    ...actions,
    ...controls.flatMap((control) => actionsOf(home, control)),
  ];
  home.run({ actionList: all.map((action) => ({ ...action, type: "controlDevice" })) });
}

/** Runs the action of a panel's key. Returns false if the key has none or the panel is offline. */
export function pressKey(home: Home, panel: Device, press: KeyPress): boolean {
  const deed = kindOf(panel.record.sn)?.press?.(panel, press);
  if (!deed || !home.isReachable(panel)) return false;
  runKeyDeed(home, deed);
  if (deed.report) home.report(panel, { function: deed.report });
  return true;
}
