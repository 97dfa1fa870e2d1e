import type { AttachInfo } from "#app/base/attachInfo";
import { onOffAction, selectAction } from "../actions";
import { createSpeechBlock } from "../createSpeechBlock";
import { type DeviceKindDescription, describe, type ReportedState } from "../describe";
import { LOAD_KINDS, picturesOfLoad } from "../loadKinds";
import { controlTypes } from "../panels/controlTypes";
import { touchTrigger } from "../triggers";

const SWITCH_KEY = { screenType: "灯光", buttonType: 1 };

/** Channels 1 to `count`, all on. */
const allOn = (count: number): Record<string, boolean> =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => [`switch_ch${index + 1}`, true]));

/**
 * A device that switches one load, with a card, an action and voice control. The card shows `iconStateOn` or
 * `iconStateOff`: to change its icon, set these, not `picture`.
 */
export const describeSingleSwitch = <State extends { switch_ch1?: unknown } = { switch_ch1: boolean }>(
  own: DeviceKindDescription<State>,
): AttachInfo<State> =>
  describe({
    group: "lamp",
    iconStateOn: "switch_on",
    iconStateOff: "switch_off",
    component: "SwitchPage",
    isShowHomePage: true,
    isCountDevice: true,
    isSupportSingleLamp: true,
    isSupportTouchControlSwitch: true,
    isSupportReplace: true,
    functions: { switch_ch1: false } as State,
    // Off until the first report.
    onOffState: (state) => Boolean(state.switch_ch1),
    scene: { ...onOffAction(controlTypes.switch, "switch_ch1", 1), supportReverse: true },
    speech: createSpeechBlock((isOn) => ({ ch: 1, switch_ch1: isOn })),
    multifunctionPanel: SWITCH_KEY,
    ...own,
  });

/** A device whose channels are virtual devices. It has no card itself, only settings. */
export const describeChannelMaster = (count: number, own: DeviceKindDescription): AttachInfo =>
  describe({
    group: "lamp",
    configComponent: "VirtualConfigView",
    hasVdevice: true,
    maxVirtualNumber: count,
    isShowSaveBtn: true,
    isSupportReplace: true,
    functions: allOn(count),
    multifunctionPanel: SWITCH_KEY,
    ...own,
  });

export const switchControlObj = describeSingleSwitch({
  picture: "switch_on",
  iconOffline: "switch_off",
  getDeviceIcon: picturesOfLoad,
});

export const onePressKeySingleFireWireObj = describeSingleSwitch({
  picture: "d_online_one_button_touch_switch",
  isSupportReplace: false,
});

const describePressKeySwitch = (count: number, picture: string, own?: DeviceKindDescription): AttachInfo =>
  describeChannelMaster(count, {
    picture,
    component: "SwitchPage",
    isSupportReplace: false,
    functions: { switch_ch1: false },
    ...own,
  });

export const twoPressKeySingleFireWireObj = describePressKeySwitch(2, "d_online_two_button_touch_switch");
export const threePressKeySingleFireWireObj = describePressKeySwitch(3, "d_online_three_button_touch_panel");
export const fourPressKeySingleFireWireObj = describePressKeySwitch(4, "d_online_four_button_touch_panel", {
  multifunctionPanel: undefined,
});

/** The two series of touch switches have different settings views and icons. */
const PLAIN = { configComponent: "TouchSwitchChineseWind", isLit: false };
const SAGACITY = { configComponent: "AllTouchDevicePage", isLit: true };

/**
 * Touch switches with one to three buttons, which also report when they are pressed. `keyLayout` is the layout of the
 * buttons on the wall.
 */
function touchSwitch(series: typeof PLAIN, picture: string, keyLayout: number[]): AttachInfo {
  const count = Math.max(...keyLayout);
  const common = {
    picture,
    configComponent: series.configComponent,
    maxVirtualNumber: count,
    isShowSaveBtn: true,
    touch: { keyLayout, isSwitch: true, isLit: series.isLit },
    configuration: { configlist: [] },
    deviceLink: touchTrigger("channel", "TouchReportKeys"),
  };
  return count === 1
    ? describeSingleSwitch(common)
    : describeChannelMaster(count, { ...common, component: "SwitchPage" });
}

export const oneTouchSwitchLampControlObj = touchSwitch(PLAIN, "d_online_one_button_touch_switch", [1]);
export const twoTouchSwitchLampControlObj = touchSwitch(PLAIN, "d_online_two_button_touch_switch", [1, 2]);
export const threeTouchSwitchLampControlObj = touchSwitch(PLAIN, "d_online_three_button_touch_panel", [1, 3, 0, 2]);
export const oneTouchSwitchSagacityLampControlObj = touchSwitch(
  SAGACITY,
  "d_online_one_button_sagacity_touch_panel",
  [1],
);
export const twoTouchSwitchSagacityLampControlObj = touchSwitch(
  SAGACITY,
  "d_online_two_button_sagacity_touch_panel",
  [1, 2],
);
export const threeTouchSwitchSagacityLampControlObj = touchSwitch(
  SAGACITY,
  "d_online_three_button_sagacity_touch_panel",
  [1, 0, 2, 3],
);

export const oneTouchSwitch5AControlObj = describeSingleSwitch({ picture: "d_online_one_button_switch" });
export const twoTouchSwitch5AControlObj = describeChannelMaster(2, {
  picture: "d_online_two_button_switch",
  component: "SwitchPage",
});

export const switch2way1AObj = describeChannelMaster(2, { picture: "d_online_two_way_1A" });
export const switch4wayObj = describeChannelMaster(4, { picture: "d_online_four_way_switch" });

export const switch4waySmallObj = describeChannelMaster(4, {
  picture: "d_online_four_way_switch_small",
  // Whether it uses fields or a list is unknown until its first report.
  functions: {},
  isSupportReplace: false,
});

/** For masters that report their channels in one list. */
export const channelList = {
  hasChannelList: true,
  functions: { channel_collection: [1, 2, 3, 4].map((channel) => ({ channel, switch: true })) },
} satisfies DeviceKindDescription;

export const switch4wayCtObj = describeChannelMaster(4, {
  picture: "d_online_four_way_switch_ct",
  reportRule: "fourWayCtSwitch",
  ...channelList,
});

/** Switches all outputs of a power sequencer, either at the same time or sequentially. */
export const powerTimeControllerObj = describe<ReportedState<"all_switch_on" | "all_switch_delay_on">>({
  picture: "d_on_powerTimeController",
  component: "PowerTimeControllerPage",
  reportRule: "plcConverter",
  isShowHomePage: true,
  isSupportReplace: true,
  onOffState: (state) => Boolean(state.all_switch_on || state.all_switch_delay_on),
  scene: selectAction(
    [
      ["一键全开", { all_switch_on: true }],
      ["一键全关", { all_switch_on: false }],
      ["延时全开", { all_switch_delay_on: true }],
      ["延时全关", { all_switch_delay_on: false }],
    ],
    { type: controlTypes.curtain },
  ),
  speech: createSpeechBlock((isOn) => ({ all_switch_on: isOn })),
});

export const plcSub1gObj = describe({ picture: "d_online_sub1g" });

export const switchKinds = {
  switchControl: LOAD_KINDS.map(() => switchControlObj),
  doubleWaySwitchControl: switch2way1AObj,
  onePressKeySingleFireWire: onePressKeySingleFireWireObj,
  twoPressKeySingleFireWire: twoPressKeySingleFireWireObj,
  threePressKeySingleFireWire: threePressKeySingleFireWireObj,
  fourPressKeySingleFireWire: fourPressKeySingleFireWireObj,
  oneTouchSwitchLampControl: oneTouchSwitchLampControlObj,
  twoTouchSwitchLampControl: twoTouchSwitchLampControlObj,
  threeTouchSwitchLampControl: threeTouchSwitchLampControlObj,
  oneTouchSwitchSagacityLampControl: oneTouchSwitchSagacityLampControlObj,
  twoTouchSwitchSagacityLampControl: twoTouchSwitchSagacityLampControlObj,
  threeTouchSwitchSagacityLampControl: threeTouchSwitchSagacityLampControlObj,
  oneTouchSwitch5AControl: oneTouchSwitch5AControlObj,
  twoTouchSwitch5AControl: twoTouchSwitch5AControlObj,
  fourWaySwitch: switch4wayObj,
  fourWaySwitchCt: switch4wayCtObj,
  fourWaySwitchSmall: switch4waySmallObj,
  sub1gTranslate: plcSub1gObj,
};
