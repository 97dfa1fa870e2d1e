import type { ActionLabel, AttachInfo, CloudActionFormat, ItemTarget } from "#app/base/attachInfo";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { VdeviceType } from "#app/base/VdeviceType";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { onOffLabel } from "../actions";
import { createSpeechBlock } from "../createSpeechBlock";
import { describeVirtual, type VirtualDeviceKindDescription } from "../describe";
import { LAMP_KIND, picturesOfLoad } from "../loadKinds";
import { controlTypes } from "../panels/controlTypes";
import { keyLoadKind, panelKeyBinding } from "../panels/panelKeyBinding";
import { brightnessText } from "./lamps";

/** Default load kind of a channel by its type. The user may have selected another one. */
export const DEFAULT_LOAD_BY_CHANNEL_TYPE: Record<string, number> = {
  [VdeviceType.V_TYPE_LAMP]: LAMP_KIND,
  [VdeviceType.V_TYPE_SWITCH]: 1,
  [VdeviceType.V_TYPE_SOCKET]: 2,
  [VdeviceType.V_TYPE_FLOORHEATING]: 3,
  [VdeviceType.V_TYPE_EXHAUSTFAN]: 5,
  [VdeviceType.V_TYPE_FOUR_WAY_CT_SWITCH_LAMP]: LAMP_KIND,
  [VdeviceType.V_TYPE_FOUR_WAY_CT_SWITCH]: 1,
  [VdeviceType.V_TYPE_FOUR_WAY_CT_SOCKET]: 2,
  [VdeviceType.V_TYPE_FOUR_WAY_CT_FLOORHEATING]: 3,
  [VdeviceType.V_TYPE_FOUR_WAY_CT_EXHAUSTFAN]: 5,
};

export const switchField = (channel: Id | undefined): string => `switch_ch${channel}`;

/** Returns the label of a channel's action. */
export const channelLabel = (isOn: unknown): ActionLabel => ({ ...onOffLabel(isOn), state: isOn ? "on" : "off" });

/** Returns a channel's entry if the master reports its channels in one list. */
export const channelEntry = (master: Fields, channel: Id | undefined): Fields | undefined =>
  recordsIn(master["channel_collection"]).find((entry) => sameId(entry["channel"], channel));

/**
 * Returns whether a master reports its switched channels in one list. Small four-way switches use either a list or
 * fields, depending on the device, so look at the reported state. A list next to fields is only the initial state.
 */
export function hasChannelList(master: DeviceRecord): boolean {
  if (master.attachInfo?.hasChannelList) return true;
  const fields = Object.keys(stateOf(master).function);
  return fields.includes("channel_collection") && !fields.some((field) => field.startsWith(switchField("")));
}

/** Switches a channel whose master takes its channels in a list. */
export const listedSpeech = createSpeechBlock(
  (isOn, channel) => ({ switch: isOn, channel, ch: channel, [switchField(channel)]: isOn }),
  (entry) => ({ channel_collection: [entry] }),
);

const lampChannel = (own: VirtualDeviceKindDescription): AttachInfo =>
  describeVirtual({
    group: "lamp",
    isShowHomePage: true,
    isCountDevice: true,
    isSupportSingleLamp: true,
    isSupportTouchControlSwitch: true,
    ...own,
  });

const only = (fields: Fields, field: string): Fields | undefined =>
  field in fields ? { [field]: fields[field] } : undefined;

const reverseField = (channel: Id | undefined): string => `${switchField(channel)}_reverse`;

/** Returns the field with which dry contacts toggle a channel, if the command contains it. */
export const toggleFieldsIn = (fields: Fields, channel: Id | undefined): Fields | undefined =>
  only(fields, reverseField(channel));
/** Returns the command that toggles a channel. */
export const toggleCommand = (channel: Id | undefined): Fields => ({ [reverseField(channel)]: 1 });

/*
 * Some masters show only by a report whether they use fields or a list. Actions that were stored before are converted
 * to the channel's current format: otherwise the next save would delete them.
 */
export function switchFieldsIn(command: Fields, { channel }: VdeviceRecord): Fields | undefined {
  const field = switchField(channel);
  const entry = channelEntry(command, channel);
  return only(command, field) ?? (entry && { [field]: entry["switch"] ?? entry[field] });
}

function storedEntry(command: Fields, { channel }: VdeviceRecord): Fields | undefined {
  const field = switchField(channel);
  const entry = recordsIn(command["channel_collection"]).find(
    (entry) => toggleFieldsIn(entry, channel) ?? sameId(entry["channel"], channel),
  );
  if (entry) return toggleFieldsIn(entry, channel) ?? entry;
  return only(command, field) && { channel, switch: command[field], [field]: command[field] };
}

/** A switched channel. Editors recognize its action by the field with its number, whatever else the action contains. */
const switchChannel = (
  action: (item: ItemTarget) => Fields,
  own: VirtualDeviceKindDescription,
  stored?: CloudActionFormat,
): AttachInfo =>
  lampChannel({
    ...picturesOfLoad(LAMP_KIND),
    component: "SwitchPage",
    getDeviceIcon: (type, record) =>
      picturesOfLoad(Number(record?.vDeviceIcon) || DEFAULT_LOAD_BY_CHANNEL_TYPE[String(type)]),
    scene: {
      supportCommon: true,
      supportReverse: true,
      showSwitch: true,
      jsonDefault: action,
      jsonAccordState(state, current, item = {}) {
        const stored = current ?? action(item);
        const isOn = state === "on";
        const field = switchField(stored["channel"] ?? stored["ch"] ?? item.channel);
        return Object.assign(stored, { switch: isOn, [field]: isOn });
      },
      actionObject(stored) {
        return channelLabel(stored["switch"] ?? [1, 2, 3, 4].some((channel) => stored[switchField(channel)]));
      },
      ...(stored && { stored }),
    },
    ...own,
  });

/** A channel with its own field in the master's state. */
export const vLampObj = switchChannel(
  ({ channel }) => ({ type: controlTypes.switch, ch: channel, [switchField(channel)]: true }),
  {
    onOffState: (master, channel) => Boolean(master[switchField(channel)]),
    speech: createSpeechBlock((isOn, channel) => ({ [switchField(channel)]: isOn, ch: channel })),
  },
);

/** A channel that is an entry in the master's list. */
export const vFourWayCtSwitchLampObj = switchChannel(
  ({ channel }) => ({ channel, type: controlTypes.switch, ch: channel, [switchField(channel)]: true, switch: true }),
  {
    onOffState: (master, channel) => Boolean(channelEntry(master, channel)?.["switch"]),
    speech: listedSpeech,
    touchControl: panelKeyBinding(1, { icon: keyLoadKind, subtype: () => 1 }),
  },
  { list: "channel_collection", read: storedEntry },
);

export const targetField = (channel: Id | undefined): string => `diming_target_ch${channel}`;
const isLit = (brightness: unknown): boolean => Number(brightness) > 0;

/** A dimmed channel. It is on if its brightness is above 0, regardless of its switch. */
export const vGradualDimmingLampObj = lampChannel({
  picture: "d_on_light_bright",
  component: "LightDevicePage",
  sixKeyTouchSupport: "light",
  onOffState: (master, channel) => isLit(master[targetField(channel)]),
  switchStateString(master, channel?: Id) {
    const brightness = master[targetField(channel)];
    return brightnessText(isLit(brightness), brightness);
  },
  scene: {
    supportCommon: true,
    supportReverse: true,
    showSwitch: true,
    showAlert: true,
    actionComponent: "SceneDimingLight",
    jsonDefault: ({ channel }) => ({ ch: channel, type: controlTypes.gradualDimming, [targetField(channel)]: 100 }),
    jsonAccordState(state, current, item = {}) {
      const stored = current ?? { ch: item.channel, type: controlTypes.gradualDimming };
      return Object.assign(stored, { [targetField(stored["ch"] ?? item.channel)]: state === "on" ? 100 : 0 });
    },
    actionObject(stored) {
      const brightness = stored[targetField(1)] ?? stored[targetField(2)];
      if (brightness === undefined) return undefined;
      const label = onOffLabel(isLit(brightness));
      return {
        message: `${label.message}${appText("    亮度: ")}${brightness}%`,
        state: isLit(brightness) ? "" : "off",
        selectedIndex: label.selectedIndex,
      };
    },
    stored: {
      read(command, { channel }) {
        // If one command dims both channels, it is listed under the first.
        const dimmed = [1, 2].find((number) => targetField(number) in command);
        return sameId(channel, dimmed) ? command : undefined;
      },
    },
  },
  speech: createSpeechBlock((isOn, channel) => ({ [switchField(channel)]: isOn })),
  touchControl: panelKeyBinding(2),
});
