import type { AttachInfo, DefenceBlock, DeviceLinkBlock, SceneBlock, SpeechBlock } from "#app/base/attachInfo";
import type { Fields, Id } from "#app/base/records";
import { onOffText } from "./actions";
import { type Group, groupKey } from "./GroupFilter";
import { keyLoadKind, panelKeyBinding } from "./panels/panelKeyBinding";

type Blocks = "scene" | "deviceLink" | "defence" | "speech";

/** Description of a kind: only what differs from the defaults below. */
interface KindDescription
  extends Partial<Omit<AttachInfo, Blocks | "groupFilterType" | "defaultStateInfo" | "hasVdevice">> {
  /** Icon for all states that have no icon of their own. */
  picture?: string;
  group?: Group;
  scene?: Partial<SceneBlock>;
  deviceLink?: Partial<DeviceLinkBlock>;
  defence?: Partial<DefenceBlock>;
  speech?: Partial<SpeechBlock>;
}

export type VirtualDescription = KindDescription & ThisType<AttachInfo>;

export type Description = VirtualDescription & {
  hasVdevice?: boolean;
  /** Initial state of a new device, and its settings. */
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

/** Adds the defaults for fields that a description omits. Define defaults only here. */
function complete(description: VirtualDescription & Pick<AttachInfo, "hasVdevice" | "defaultStateInfo">): AttachInfo {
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

/** Creates the descriptor of a kind of device. */
export const describe = ({ functions = {}, configuration = {}, ...own }: Description): AttachInfo => {
  // Every device gets its own copy, and there may be a thousand: parsing JSON is the fastest way to copy.
  const texts = [functions, configuration].map((state) => JSON.stringify(state));
  return complete({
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
export const describeVirtual = (own: VirtualDescription): AttachInfo => complete(own);
