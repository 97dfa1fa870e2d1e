import type { Fields } from "#app/base/records";
import { CURTAIN_KINDS } from "#app/catalogue/curtainKinds";
import type { DeviceKind, DeviceKinds, KindVariant } from "./DeviceKind";

/** How far a curtain moves between two reports (percent). */
const STEP = 20;

const ENDS: Record<string, number> = { on: 100, off: 0 };

/** A motor that accepts a target position or an operation, and reports its position under `field`. */
const travelling = (field: "curtain_percent" | "current_percent"): Pick<DeviceKind, "write" | "nextChange"> => ({
  write({ state, memory }, given) {
    const { curtain_percent, curtain_operation, ...others } = given;
    const opening = state.function[field];
    const isStopped = curtain_operation === "stop";
    memory["goal"] = isStopped ? opening : (curtain_percent ?? ENDS[curtain_operation] ?? memory["goal"]);
    return { ...others, ...(curtain_operation && { curtain_operation }), [field]: opening };
  },
  nextChange({ state, memory }) {
    const opening = state.function[field];
    const distance = memory["goal"] - opening;
    return distance ? { [field]: opening + Math.sign(distance) * Math.min(Math.abs(distance), STEP) } : undefined;
  },
});

/** Returns a variant for each kind of curtain, alternately open, closed and stopped. */
const ofEveryKind = (name: string, field: string): KindVariant[] =>
  CURTAIN_KINDS.map(({ label = "百叶帘" }, index) => ({
    name: `${name}${label}`,
    state: { rollingCurtain: String(index + 1), [field]: ["on", "off", "stop"][index % 3] },
  }));

const operation = (isOn: boolean): string => (isOn ? "on" : "off");

/** A motor that reports its position. Roller shutters receive positions, other curtains receive operations. */
const motor = (typeName: string, name: string, opening: number): DeviceKind => ({
  typeName,
  function: { curtain_percent: opening, curtain_operation: "on" },
  variants: ofEveryKind(name, "curtain_operation"),
  onOffCommand: (isOn) => ({ curtain_percent: isOn ? 100 : 0, curtain_operation: operation(isOn) }),
  ...travelling("curtain_percent"),
});

const track = (number: number, isOn: boolean): Fields => ({
  [`curtain_ch${number}_operation`]: operation(isOn),
  [`curtain_ch${number}_time`]: 60,
});

/** Curtains and other devices with such motors, by type name. */
export const curtains = {
  singleTrackCurtain: {
    typeName: "单轨窗帘",
    function: track(1, false),
    variants: ofEveryKind("单轨", "curtain_ch1_operation"),
    onOffCommand: (isOn) => track(1, isOn),
  },
  dooyaCurtain: motor("窗帘电机", "电机", 60),
  rollingDooyaCurtain: motor("卷帘电机", "管状", 100),
  specialCurtain: {
    ...motor("计时窗帘", "计时", 30),
    // In units of 10 ms.
    configuration: { curtain_up_total_time: 500, curtain_down_total_time: 500 },
  },
  curtainDryContact: {
    typeName: "窗帘干接点",
    function: { curtain_operation: "off" },
    variants: ofEveryKind("干接", "curtain_operation"),
    onOffCommand: (isOn) => ({ curtain_operation: operation(isOn) }),
  },
  opencloseCurtain: {
    typeName: "开合帘",
    function: { current_percent: 40 },
    onOffCommand: (isOn) => ({ curtain_percent: isOn ? 100 : 0 }),
    ...travelling("current_percent"),
  },
  doubleTrackCurtian: {
    typeName: "双轨窗帘",
    function: { ...track(1, true), ...track(2, false) },
    onOffCommand: (isOn, _channel, _outdoorAddr, only) =>
      only ? track(Number(only), isOn) : { ...track(1, isOn), ...track(2, isOn) },
  },
  largedoor: { typeName: "大门", function: track(1, false), onOffCommand: (isOn) => track(1, isOn) },
} satisfies DeviceKinds;
