import type { AttachInfo, DefenceBlock, DeviceLinkBlock, SceneBlock, SpeechBlock } from "#app/base/attachInfo";
import type { Fields, Id } from "#app/base/records";
import { onOffText } from "./actions";
import { type Group, groupKey } from "./GroupFilter";
import { keyLoadKind, panelKeyBinding } from "./panels/panelKeyBinding";
import type { Uses } from "./Uses";

type Blocks = "scene" | "deviceLink" | "defence" | "speech";

/** Commands and reports may also contain the number of a channel. */
type FieldOf<State> = keyof State | "ch" | "channel";

/** Description of a kind: only what differs from the defaults below. */
interface KindDescription<State extends Fields>
  extends Partial<Omit<AttachInfo<State>, Blocks | "groupFilterType" | "defaultStateInfo" | "hasVdevice">> {
  /** Icon for all states that have no icon of their own. */
  picture?: string;
  group?: Group;
  scene?: Partial<SceneBlock> & Uses<FieldOf<State>>;
  deviceLink?: Partial<DeviceLinkBlock> & Uses<FieldOf<State>>;
  defence?: Partial<DefenceBlock> & Uses<FieldOf<State>>;
  speech?: Partial<SpeechBlock> & Uses<FieldOf<State>>;
}

export type VirtualDeviceKindDescription<State extends Fields = Fields> = KindDescription<State> &
  ThisType<AttachInfo<State>>;

/** `functions` defines the type of the state: hooks and actions can only use its fields. */
export type DeviceKindDescription<State extends Fields = Fields> = {
  hasVdevice?: boolean;
  /** Initial state of a new device, and its settings. */
  functions?: State;
  configuration?: Fields;
} & VirtualDeviceKindDescription<NoInfer<State>>;

/** The state of a kind without default values: these fields are missing until the device reports them. */
export type ReportedState<Field extends string> = Partial<Record<Field, unknown>>;

function freeze<T>(value: T): T {
  if (typeof value === "object" && value !== null && !Object.isFrozen(value)) {
    Object.freeze(value);
    Object.values(value).forEach(freeze);
  }
  return value;
}

const tapFor = (component: string | undefined): AttachInfo["tap"] => {
  if (!component) return undefined;
  return component === "SwitchPage" ? "switch" : "sheet";
};

/** Adds the defaults for fields that a description omits. Define defaults only here. */
function complete<State extends Fields>(
  description: VirtualDeviceKindDescription<State> & Pick<AttachInfo<State>, "hasVdevice" | "defaultStateInfo">,
): AttachInfo<State> {
  const { picture = "unknown_device", group = "other", scene, deviceLink, defence, speech, ...own } = description;
  return freeze<AttachInfo<State>>({
    iconOnline: picture,
    iconOffline: picture,
    iconStateOn: picture,
    iconStateOff: picture,
    tap: tapFor(own.component),
    isShowHomePage: false,
    icon(state, channel, outdoorAddr) {
      const isOn = !this.onOffState || this.onOffState(state, channel, outdoorAddr);
      return isOn ? this.iconStateOn : this.iconStateOff;
    },
    switchStateString(state, channel?: Id, outdoorAddr?: Id) {
      return this.onOffState && onOffText(this.onOffState(state, channel, outdoorAddr));
    },
    touchControl: panelKeyBinding(1, { icon: keyLoadKind }),
    ...own,
    groupFilterType: groupKey(group),
    scene: { supportCommon: false, ...scene },
    deviceLink: { supportTrigger: false, ...deviceLink },
    defence: { supportSensor: false, supportAlarm: false, ...defence },
    speech: { support: false, ...speech },
  });
}

/**
 * Creates the descriptor of a kind of device. Its hooks and actions can only use the fields of `functions`, or of `State`
 * if there are no default values: see `ReportedState`.
 */
export const describe = <State extends Fields = Record<never, never>>({
  functions = {} as State,
  configuration = {},
  ...own
}: DeviceKindDescription<State>): AttachInfo<State> => {
  // Every device gets its own copy, and there may be a thousand: parsing JSON is the fastest way to copy.
  const texts = [functions, configuration].map((state) => JSON.stringify(state));
  return complete<State>({
    hasVdevice: false,
    defaultStateInfo: {
      defaultFunctionJson: () => JSON.parse(texts[0]),
      defaultConfigurationJson: () => JSON.parse(texts[1]),
    },
    ...own,
  });
};

/**
 * Creates the descriptor of a kind of virtual device. Without `hasVdevice`, because lists recognize virtual devices by
 * that.
 */
export const describeVirtual = (own: VirtualDeviceKindDescription): AttachInfo => complete(own);
