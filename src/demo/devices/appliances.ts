import {
  BOX_KEYPAD,
  FAN_KEYPAD,
  isRocker,
  type Keypad,
  PROJECTOR_KEYPAD,
  TV_KEYPAD,
} from "#app/automation/remote/keypads";
import type { Fields } from "#app/base/records";
import {
  REMOTE_CATEGORY_AIR,
  REMOTE_CATEGORY_BOX,
  REMOTE_CATEGORY_FAN,
  REMOTE_CATEGORY_TV,
} from "#app/catalogue/SocketRemoteData";
import { codeSetId } from "../cloud/codeLibrary";

/** An infrared signal: a key of a code set, for some appliances with the complete state to set. */
export interface Signal {
  set: number;
  key: number;
  status?: Fields;
}

/** A key of the old remote that belongs to an appliance. */
interface OldKey {
  label: string;
  key: number;
  /** Returns the changes in the state that the key sends. */
  change?(status: Fields): Fields;
}

interface ApplianceKind {
  brand?: string;
  /** The only code set that the appliance reacts to. */
  set: number;
  start: Fields;
  keys: OldKey[];
  obey(state: Fields, signal: Signal): Fields;
  /** The text that the appliance displays while it is on. */
  shows(state: Fields): string;
}

const onAnd = (change: (status: Fields) => Fields) => (status: Fields) => ({ acPower: 0, ...change(status) });

/** An appliance whose remote sends the complete state with every key. */
const stateful = (start: Fields, coldest: number, hottest: number) => {
  const warmer = (by: number) =>
    onAnd(({ acTemp }) => ({ acTemp: Math.min(hottest, Math.max(coldest, Number(acTemp) + by)) }));
  return {
    start: { acPower: 1, ...start },
    obey: (state: Fields, { key, status = { acPower: key } }: Signal) => ({ ...state, ...status }),
    keys: [
      { label: "开", key: 0, change: () => ({ acPower: 0 }) },
      { label: "关", key: 1, change: () => ({ acPower: 1 }) },
      { label: "-", key: 3, change: warmer(-1) },
      { label: "+", key: 2, change: warmer(1) },
    ] as OldKey[],
  };
};

const MODES = ["制冷", "制热", "自动", "新风", "除湿"];
const SPEEDS = ["自动", "弱风", "中风", "强风"];

const modeKey = (mode: number): OldKey => ({ label: MODES[mode], key: 1, change: onAnd(() => ({ acMode: mode })) });
const airKeys: OldKey[] = [
  ...[0, 1, 4, 3].map(modeKey),
  { label: "风速", key: 9, change: onAnd(({ acWindSpeed }) => ({ acWindSpeed: (acWindSpeed % 3) + 1 })) },
  { label: "风向", key: 10, change: onAnd(({ acWindDir }) => ({ acWindDir: 1 - acWindDir })) },
];

const air = stateful({ acMode: 0, acTemp: 10, acWindSpeed: 1, acWindDir: 1 }, 0, 14);
const heater = stateful({ acTemp: 60 }, 30, 75);

/** All keys of a keypad, from top to bottom. */
export const keypadKeys = ({ rows, sides = [] as never, pad, back, digits = [] }: Keypad): OldKey[] =>
  [
    ...rows.flat(),
    ...[...sides].flatMap((side) => (isRocker(side) ? [side.up, side.down] : [side])),
    ...[pad.up, pad.down, pad.left, pad.right, pad.ok],
    ...(back ? [back] : []),
    ...digits,
  ].map(({ code, label }) => ({ label, key: code }));

/** An appliance with a keypad. It displays the last key that it received. */
const keyed = (keypad: Keypad, [on, off] = [0, 0]) => {
  const keys = keypadKeys(keypad);
  return {
    start: { acPower: 1 },
    keys,
    obey(state: Fields, { key }: Signal): Fields {
      const isOn = state["acPower"] === 0;
      if (key === off && isOn) return { ...state, acPower: 1 };
      if (key === on) return { ...state, acPower: 0, last: undefined };
      return isOn ? { ...state, last: keys.find((other) => other.key === key)?.label } : state;
    },
    shows: ({ last }: Fields): string => last ?? "",
  };
};

const fan = keyed(FAN_KEYPAD);
const faster: Record<number, number> = { 6: 1, 7: -1 };

/** Appliances that have an old remote. The code library lacks the last two. */
export const applianceKinds: Record<string, ApplianceKind> = {
  空调: {
    brand: "海岚",
    set: codeSetId(REMOTE_CATEGORY_AIR, "海岚", 3),
    ...air,
    keys: [...air.keys, ...airKeys],
    shows: ({ acMode, acTemp, acWindSpeed, acWindDir }) =>
      [
        MODES[acMode],
        ...(acMode === 3 || !(acTemp >= 0) ? [] : [`${Number(acTemp) + 16} ℃`]),
        SPEEDS[acWindSpeed],
        acWindDir === 0 ? "摆风" : "固定风",
      ].join(" · "),
  },
  电视: { brand: "星野", set: codeSetId(REMOTE_CATEGORY_TV, "星野", 2), ...keyed(TV_KEYPAD) },
  机顶盒: { brand: "云杉", set: codeSetId(REMOTE_CATEGORY_BOX, "云杉", 1), ...keyed(BOX_KEYPAD) },
  风扇: {
    brand: "和煦",
    set: codeSetId(REMOTE_CATEGORY_FAN, "和煦", 4),
    ...fan,
    start: { ...fan.start, speed: 1 },
    obey(state, signal) {
      const next = fan.obey(state, signal);
      const speed = Math.min(3, Math.max(1, next["speed"] + (faster[signal.key] ?? 0)));
      return next["acPower"] === 0 ? { ...next, speed } : next;
    },
    shows: ({ speed, last }) => [SPEEDS[speed], ...(last ? [last] : [])].join(" · "),
  },
  热水器: { set: 1, ...heater, shows: ({ acTemp }) => `${acTemp} ℃` },
  投影仪: { set: 2, ...keyed(PROJECTOR_KEYPAD, [7000, 7001]) },
};

type LearnResult = "success" | "timeout" | "fail";
type Learner = (result: LearnResult, signal?: Signal) => void;

/** The old appliances on the page with new devices. Every IR blaster and socket reaches all of them. */
export class Appliances {
  readonly states = new Map<string, Fields>();
  readonly #learners = new Set<Learner>();

  constructor() {
    this.reset();
  }

  reset(): void {
    for (const [name, { start }] of Object.entries(applianceKinds)) this.states.set(name, start);
  }

  get isLearning(): boolean {
    return this.#learners.size > 0;
  }

  /** Sends a signal to all appliances. Those with its code set react. */
  receive(signal: Signal): void {
    for (const [name, { set, obey }] of Object.entries(applianceKinds))
      if (set === signal.set) this.states.set(name, obey(this.states.get(name)!, signal));
  }

  /** Waits for the next key of an old remote, at most `ms`. `learn` is called once. */
  learn(home: { schedule(ms: number, task: () => void): void }, ms: number, learn: Learner): void {
    const once: Learner = (...result) => {
      if (this.#learners.delete(once)) learn(...result);
    };
    // Only one key can be learned at a time: earlier attempts fail.
    for (const learner of [...this.#learners]) learner("fail");
    this.#learners.add(once);
    home.schedule(ms, () => once("timeout"));
  }

  /** Returns the signal of a key of an old remote, which may depend on the state of its appliance. */
  signalOf(name: string, label: string, more?: Fields): Signal | undefined {
    const { set, keys } = Object.hasOwn(applianceKinds, name) ? applianceKinds[name] : { set: 0, keys: [] };
    const pressed = keys.find((key) => key.label === label);
    if (!pressed) return undefined;
    const { key, change } = pressed;
    const state = this.states.get(name)!;
    return { set, key, ...(change && { status: { ...state, ...change(state), ...more } }) };
  }

  /** Presses a key of an old remote: its appliance reacts, and pending attempts to learn a key succeed. */
  press(name: string, label: string, more?: Fields): boolean {
    const signal = this.signalOf(name, label, more);
    if (!signal) return false;
    this.receive(signal);
    for (const learner of [...this.#learners]) learner("success", signal);
    return true;
  }

  /** Makes pending attempts to learn a key fail, as if the signal was garbled. */
  garble(): void {
    for (const learner of [...this.#learners]) learner("fail");
  }
}
