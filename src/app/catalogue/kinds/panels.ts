import type { AttachInfo, FourInchBlock, SixKeyBlock } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { type DeviceKindDescription, describe } from "../describe";
import { BUTTONS_PER_PAGE, HOME_SCREEN } from "../panels/fourInch";
import { touchTrigger } from "../triggers";

/** A device that only controls others. It has settings, but no card. */
export const describePanel = (configComponent: string, picture: string, own?: DeviceKindDescription): AttachInfo =>
  describe({ group: "panel", configComponent, picture, isSupportReplace: true, ...own });

/** A button without a device: it only reports that it was pressed. */
const freeKey = (channel: number): Fields => ({ channel, slave_deviceKey: "", slave_channel: 1 });

/** There are two series of touch panels, with different settings views and icons. */
const PLAIN = { configComponent: "TouchPanel", isLit: false };
const SAGACITY = { configComponent: "SagacityTouchPannel", isLit: true };

/** `keyLayout` is the layout of the buttons on the wall. */
const keyPanel = (
  series: typeof PLAIN,
  picture: string,
  keyLayout: number[],
  own?: DeviceKindDescription,
): AttachInfo =>
  describePanel(series.configComponent, picture, {
    isShowSaveBtn: true,
    touch: { keyLayout, isLit: series.isLit },
    reportRule: series.isLit ? "sceneTouchPanel" : undefined,
    configuration: { configlist: [] },
    deviceLink: touchTrigger("channel", "TouchReportKeys"),
    ...own,
  });

export const oneKeyTouchPannelObj = keyPanel(PLAIN, "d_online_one_button_touch_switch", [1], {
  configuration: { configlist: [freeKey(1)] },
});
export const twoKeyTouchPannelObj = keyPanel(PLAIN, "d_online_two_button_touch_switch", [1, 0, 0, 2]);
export const threeKeyTouchPannelObj = keyPanel(PLAIN, "d_online_three_button_touch_panel", [1, 2, 0, 3], {
  hasVdevice: true,
  maxVirtualNumber: 4,
});
export const fourKeyTouchPannelObj = keyPanel(PLAIN, "d_online_four_button_touch_panel", [1, 2, 3, 4]);

export const oneKeySagacityTouchPannelObj = keyPanel(SAGACITY, "d_online_one_button_sagacity_touch_panel", [1]);
export const twoKeySagacityTouchPannelObj = keyPanel(SAGACITY, "d_online_two_button_sagacity_touch_panel", [1, 2]);
export const threeKeySagacityTouchPannelObj = keyPanel(
  SAGACITY,
  "d_online_three_button_sagacity_touch_panel",
  [1, 0, 3, 2],
);
export const fourKeySagacityTouchPannelObj = keyPanel(
  SAGACITY,
  "d_online_four_button_sagacity_touch_panel",
  [1, 2, 3, 4],
);

/** Panels with six buttons, two of which can be bound to a device. */
const sixKeyPanel = (picture: string, sixKeys: SixKeyBlock): AttachInfo =>
  describePanel("SixTouchControl", picture, {
    sixKeys,
    isShowSaveBtn: true,
    configuration: { configlist: [freeKey(1), freeKey(2)] },
  });

export const sixKeyLightTouchPnelObj = sixKeyPanel("d_online_six_light_touch", {
  load: "light",
  bound: "light_on",
  free: "light_off",
});
export const sixKeyCurtainsTouchPnelObj = sixKeyPanel("d_online_six_curtains_touch", {
  load: "curtains",
  bound: "curtains_on",
  free: "curtians_off",
});
export const sixKeyRollerTouchPnelObj = sixKeyPanel("d_online_six_roller_touch", {
  load: "curtains",
  bound: "roller_on",
  free: "roller_off",
});

/** Default until an LCD panel's settings are loaded: one screen with one button, which a wave to the left triggers. */
export const lcdObj = describePanel("LCDPage", "d_online_lcd", {
  screen_action_add: 0,
  screen_action_delete: 1,
  configuration: {
    screenList: [
      {
        screen_id: 2,
        screen_type: 0,
        screen_button_total: 1,
        screen_name: appText("一按键"),
        buttonList: [{ button_id: 1, button_name: appText("回家"), button_mode: 0, button_ctrls: [] }],
      },
    ],
    gesture_left_enable: true,
    gesture_left_screen_id: 2,
    gesture_left_button_id: 1,
    gesture_right_enable: false,
    gesture_right_screen_id: 0,
    gesture_right_button_id: 0,
  },
});

export const lcdTouchControlObj = describePanel("LCDTouchControlPage", "d_online_lcd_7inch", {
  reportRule: "unchanged",
  deviceLink: touchTrigger("button_id", "LCDTouchControlForReport"),
});

/** A panel or gateway with a four-inch screen and its own lamp channels. */
export const describeFourInchDevice = (
  configComponent: string,
  maxVirtualNumber: number,
  own: DeviceKindDescription & { fourInch: FourInchBlock },
): AttachInfo =>
  describePanel(configComponent, "d_online_lcd_4inch", {
    deviceLink: touchTrigger("button_id", "FourInchForReport"),
    isShowSaveBtn: true,
    hasVdevice: true,
    lacksChannels: true,
    maxVirtualNumber,
    functions: { switch_ch1: false },
    ...own,
  });

export const lcdTouchControlFourInchObj = describeFourInchDevice("LCDTouchControlFourInchPage", 1, {
  fourInch: {
    purposes: ["scene", "device", "message", "report"],
    limitOf: (screenId) => (Number(screenId) === HOME_SCREEN ? BUTTONS_PER_PAGE : 2 * BUTTONS_PER_PAGE),
    takesMessages: true,
    showsLoadError: true,
  },
});

export const panelAdapterObj = describePanel("PanelAdapterPage", "d_online_paneladapter");

export const multifunctionPanelObj = describePanel(
  "MultifunctionPanelScrollComponent",
  "d_online_multi_function_panel",
  {
    deviceLink: touchTrigger("button_id", "MultifunctionPanelScrollForReport"),
    isShowSaveBtn: true,
    hasVdevice: true,
    lacksChannels: true,
    maxVirtualNumber: 2,
    multifunctionPanel: { screenType: "灯光", buttonType: 1 },
  },
);

export const panelKinds = {
  oneKeyTouchPanel: oneKeyTouchPannelObj,
  twoKeyTouchPanel: twoKeyTouchPannelObj,
  threeKeyTouchPanel: threeKeyTouchPannelObj,
  fourKeyTouchPanel: fourKeyTouchPannelObj,
  oneKeySagacityTouchPanel: oneKeySagacityTouchPannelObj,
  twoKeySagacityTouchPanel: twoKeySagacityTouchPannelObj,
  threeKeySagacityTouchPanel: threeKeySagacityTouchPannelObj,
  fourKeySagacityTouchPanel: fourKeySagacityTouchPannelObj,
  sixLightKeyTouchPanel: sixKeyLightTouchPnelObj,
  sixCurtainsKeyTouchPanel: sixKeyCurtainsTouchPnelObj,
  sixRollerKeyTouchPanel: sixKeyRollerTouchPnelObj,
  lcd: lcdObj,
  lcdTouchControl: lcdTouchControlObj,
  lcdTouchControlFourInch: lcdTouchControlFourInchObj,
  panelAdapter: panelAdapterObj,
  MultifunctionPanel: multifunctionPanelObj,
};
