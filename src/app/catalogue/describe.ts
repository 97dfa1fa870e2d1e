import type { AttachInfo, DefenceBlock, DeviceLinkBlock, SceneBlock, SpeechBlock } from "../base/attachInfo";
import type { DeviceRecord, Fields, Id } from "../base/records";
import { onOffText } from "./actions";
import { type Group, groupKey } from "./GroupFilter";
import { keyLoadKind, panelKey } from "./panelKey";

type Blocks = "scene" | "deviceLink" | "defence" | "speech";
type Particular = "defaultStateInfo" | "hasVdevice" | "switchStateString";

/** What a kind says of itself: only what differs from the defaults below. */
interface Own extends Partial<Omit<AttachInfo, Blocks | Particular | "groupFilterType">> {
  /** Shown for every state that has no picture of its own. */
  picture?: string;
  group?: Group;
  scene?: Partial<SceneBlock>;
  deviceLink?: Partial<DeviceLinkBlock>;
  defence?: Partial<DefenceBlock>;
  // biome-ignore lint/suspicious/noExplicitAny: a kind's speech block takes the record of its own kind
  speech?: Partial<SpeechBlock<any>>;
}

export type VirtualDescription = ThisType<AttachInfo> &
  Own & {
    switchStateString?(master: Fields, channel?: Id, outdoorAddr?: Id): string | undefined;
  };

export type Description = ThisType<AttachInfo> &
  Own & {
    switchStateString?(state: Fields, configuration: Fields, record: DeviceRecord): string | undefined;
    hasVdevice?: boolean;
    /** The state that a new device starts with, and its settings. */
    functions?: Fields;
    configuration?: Fields;
  };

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

/** The only place that knows what holds for a field that a kind leaves out. */
function complete(description: Own & Pick<AttachInfo, Particular>): AttachInfo {
  const { picture = "unknown_device", group = "other", scene, deviceLink, defence, speech, ...own } = description;
  return freeze<AttachInfo>({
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
    switchStateString(state, channel, outdoorAddr) {
      return this.onOffState && onOffText(this.onOffState(state, channel, outdoorAddr));
    },
    touchControl: panelKey(1, { icon: keyLoadKind }),
    ...own,
    groupFilterType: groupKey(group),
    scene: { supportCommon: false, ...scene },
    deviceLink: { supportTrigger: false, ...deviceLink },
    defence: { supportSensor: false, supportAlarm: false, ...defence },
    speech: { support: false, ...speech },
  });
}

/** The descriptor of a kind of device. */
export const describe = ({ functions = {}, configuration = {}, ...own }: Description): AttachInfo =>
  complete({
    hasVdevice: false,
    defaultStateInfo: {
      defaultFunctionJson: () => structuredClone(functions),
      defaultConfigurationJson: () => structuredClone(configuration),
    },
    ...own,
  });

/** The descriptor of a kind of virtual device. It has no `hasVdevice`: by that lists tell a virtual device. */
export const describeVirtual = (own: VirtualDescription): AttachInfo => complete(own);
