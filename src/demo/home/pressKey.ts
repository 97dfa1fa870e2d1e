import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { looselyEqual } from "#app/model/DataOperationTool";
import type { Device } from "../devices/Device";
import { kindOf, onOffCommand } from "../devices/deviceKinds";
import type { KeyAction, KeyPress, KeyTarget } from "../devices/KeyPress";
import type { Home } from "./Home";

/** Whether a state is already the one that a command would set. */
function matchesState(state: unknown, wanted: unknown): boolean {
  if (Array.isArray(wanted)) return wanted.every((entry) => recordsIn(state).some((one) => matchesState(one, entry)));
  if (!isRecord(wanted)) return looselyEqual(state, wanted);
  return isRecord(state) && Object.entries(wanted).every(([field, value]) => matchesState(state[field], value));
}

function switchTarget(home: Home, { deviceKey, ...channel }: KeyTarget, isOn?: boolean): Fields[] {
  const device = home.find(deviceKey);
  if (!device) return [];
  const { sn } = device.record;
  const { current_percent, ...others } = device.state.function;
  // Some curtains report their position under another name.
  const state = { ...others, ...(current_percent !== undefined && { curtain_percent: current_percent }) };
  const isOff =
    kindOf(sn)?.isOff?.(state, Number(channel.channel)) ?? matchesState(state, onOffCommand(sn, false, channel));
  const shouldBeOn = isOn ?? isOff;
  const command = onOffCommand(sn, shouldBeOn, channel);
  return command ? [{ deviceKey, function: command }] : [];
}

function actionsOf(home: Home, { type, deviceKey, ...control }: Fields): Fields[] {
  const { ch, switch_ch1 } = control;
  const isSwitch = looselyEqual(type, 0);
  return isSwitch
    ? switchTarget(home, { deviceKey, channel: ch }, switch_ch1 === true)
    : [{ deviceKey, function: control }];
}

/** Executes the action of a panel's key, or of a sensor, on other devices. */
export function runKeyAction(home: Home, { toggles = [], actions = [], controls = [] }: KeyAction): void {
  const all = [
    ...toggles.flatMap((target) => switchTarget(home, target)),
    ...actions,
    ...controls.flatMap((control) => actionsOf(home, control)),
  ];
  home.run({ actionList: all.map((action) => ({ ...action, type: "controlDevice" })) });
}

/** Runs the action of a panel's key. Returns false if the key has none or the panel is offline. */
export function pressKey(home: Home, panel: Device, press: KeyPress): boolean {
  const keyAction = kindOf(panel.record.sn)?.press?.(panel, press);
  if (!keyAction || !home.isReachable(panel)) return false;
  runKeyAction(home, keyAction);
  if (keyAction.report) home.report(panel, { function: keyAction.report });
  return true;
}
