import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { type NameRule, nameRules } from "#app/widgets/inputs/nameRules";

/** An input of a stem node (there are four), in the node's format. */
interface StemKey {
  button_id: number;
  button_name?: string;
  button_mode?: number;
  button_type?: number;
  button_ctrls?: Fields[];
}

/** Functions of a button: switch one device, run a scene, or report a sensor that is wired to it. */
export const MODE = { device: 0, scene: 1, report: 2 } as const;
export type Mode = (typeof MODE)[keyof typeof MODE];

/** Bit in the type of a sensor whose contact is normally closed. */
const CLOSED = 128;

/** Inputs that can be wired to a button, by its mode. Each mode keeps its selection while the user tries another one. */
export const WIRING_TYPES: Record<Mode, readonly [text: string, type: number][]> = {
  [MODE.device]: [
    ["按键开关", 65],
    ["机械开关", 66],
  ],
  [MODE.scene]: [
    ["按键开关", 65],
    ["机械开关", 66],
  ],
  [MODE.report]: [
    [" 常开", 0],
    [" 常关 ", CLOSED],
  ],
};

/** The sensors that can be wired to a button. */
export const SENSOR_TYPES = [
  { value: 7, text: "燃气检测", picture: "gas_heiman" },
  { value: 11, text: "门磁", picture: "d_online_magnetic_door" },
  { value: 12, text: "SOS紧急呼救", picture: "sos" },
  { value: 13, text: "插卡取电", picture: "power_on" },
];
export const DEFAULT_SENSOR_TYPE = 7;

const KEYS = [1, 2, 3, 4];

/** Returns the buttons of a node. Those that were never set up have only a number. */
export const stemKeys = (configuration: Fields): StemKey[] =>
  KEYS.map((button_id) => {
    const entries = recordsIn(configuration["configList"]).filter((entry) => sameId(entry["button_id"], button_id));
    return Object.assign({}, ...entries, { button_id });
  });

/** A button while it is edited. */
export interface StemDraft {
  name: string;
  mode?: Mode;
  wirings: Record<Mode, number>;
  report: number;
  controls: Fields[];
}

export function toStemDraft({ button_name, button_mode, button_type, button_ctrls }: StemKey): StemDraft {
  const type = Number(button_type ?? 0);
  const mode = Object.values(MODE).find((candidate) => sameId(candidate, button_mode));
  const draft: StemDraft = {
    name: button_name || "",
    wirings: { [MODE.device]: 65, [MODE.scene]: 65, [MODE.report]: 0 },
    report: 0,
    controls: recordsIn(button_ctrls),
  };
  if (mode === undefined) return draft;
  const isReport = mode === MODE.report;
  const wiring = isReport ? type & CLOSED : type || draft.wirings[mode];
  return { ...draft, mode, wirings: { ...draft.wirings, [mode]: wiring }, report: isReport ? type & ~CLOSED : 0 };
}

/** Returns a button in the node's format. */
export function toStemKey(button_id: number, mode: Mode, { name, wirings, report, controls }: StemDraft) {
  const common = { button_id, button_name: name, button_mode: mode };
  if (mode === MODE.report) return { ...common, button_type: wirings[mode] + report };
  return { ...common, button_type: wirings[mode], button_ctrls: structuredClone(controls) };
}

/** Nodes support longer names since version 1.3. The version number is in the middle of `swVersion`. */
export function nameRuleFor(swVersion: string | undefined): { rule: NameRule; hint: string } {
  const isNew = !swVersion || Number(swVersion.slice(11, 14)) >= 1.3;
  return isNew
    ? { rule: nameRules.stemKey, hint: "最长4个汉字或16个字母" }
    : { rule: nameRules.oldStemKey, hint: "最长2个汉字或8个字母" };
}
