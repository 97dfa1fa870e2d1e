import type { Fields } from "#app/base/records";
import { boundKey, panelScreen } from "../devices/multifunctionPanel";
import type { PlannedDevice } from "./HousePlan";

const [lamp, dimmer, gradualDimmer, colorLamp] = ["照明灯光", "照明调光执行器", "照明渐变调光执行器", "照明调色执行器"];

const scene = [
  { deviceKey: lamp, function: { switch_ch1: true } },
  { deviceKey: dimmer, function: { switch_ch1: true, diming: 40 } },
];
const controls = [
  { type: 0, deviceKey: lamp, ch: 1, switch_ch1: true },
  { type: 1, deviceKey: dimmer, switch_ch1: true, diming: 40 },
];
const single = [{ type: 0, deviceKey: lamp, ch: 1, switch_ch1: true }];

/** Up to `count` keys: one that switches a lamp, one that is reported, and one that runs a scene. */
const touch = (count: number): Partial<PlannedDevice> => ({
  configuration: {
    configlist: [
      { channel: 1, slave_deviceKey: lamp, slave_channel: 1 },
      { channel: 2, slave_deviceKey: "", slave_channel: 1 },
      { channel: 3, scene_mode_ctrl_collection: scene },
    ].slice(0, count),
  },
});

const slaves = (...entries: [channel: number, device: string, slave_channel: number][]): Partial<PlannedDevice> => ({
  configuration: {
    configlist: entries.map(([channel, slave_deviceKey, slave_channel]) => ({
      channel,
      slave_deviceKey,
      slave_channel,
    })),
  },
});

const keyScreen = (screen_id: number, screen_button_total: number, screen_name: string, buttonList: Fields[] = []) => ({
  ...{ screen_id, screen_type: 0, screen_button_total, screen_name, screen_deviceKey: "", buttonList },
});
const deviceScreen = (screen_id: number, screen_type: number, screen_name: string, screen_deviceKey: string) => ({
  ...{ screen_id, screen_type, screen_button_total: 0, screen_name, screen_deviceKey, buttonList: [] },
});
const lcdKeys = [
  { button_id: 1, button_name: "回家", button_mode: 1, button_ctrls: controls, icon_name: "map19.bmp" },
  { button_id: 2, button_name: "灯光", button_mode: 0, button_ctrls: single, icon_name: "map1.bmp" },
];
const waves = {
  ...{ gesture_left_enable: true, gesture_left_screen_id: 1, gesture_left_button_id: 2 },
  ...{ gesture_right_enable: true, gesture_right_screen_id: 1, gesture_right_button_id: 1 },
};

/** Old LCD panels support fewer screens. */
export const oldLcdPanel: PlannedDevice = {
  name: "旧液晶面板",
  kind: "lcd",
  version: "P-DT-CTP-A1.0",
  configuration: {
    screenList: [
      keyScreen(1, 3, "三按键", lcdKeys),
      deviceScreen(2, 3, "窗帘", "窗帘开合帘"),
      deviceScreen(3, 1, "调色", colorLamp),
    ],
    ...waves,
  },
};

const lcd: Partial<PlannedDevice> = {
  version: "LNPX-CTP-A20190312",
  configuration: {
    screenList: [
      keyScreen(1, 6, "六按键", lcdKeys),
      keyScreen(2, 5, "五按键"),
      deviceScreen(3, 4, "调光", gradualDimmer),
      deviceScreen(4, 2, "联网温控", "空调暖通联网温控器"),
      {
        ...deviceScreen(5, 7, "多联机", "空调暖通多联机网关"),
        ...{ screen_vrv_slave_addr: 1, screen_vrv_slave_outdoor_addr: 1 },
      },
    ],
    ...waves,
  },
};

const multifunction: Partial<PlannedDevice> = {
  configuration: {
    screen_list: [
      panelScreen(0, "场景", [
        { button_id: 0, button_type: 0, button_name: "回家", button_icon: 12, scene_mode_ctrl_collection: scene },
        { button_id: 1, button_type: 255, button_name: "离家", button_icon: 11 },
      ]),
      panelScreen(1, "灯光", [
        { ...boundKey(dimmer, 11), button_id: 0, button_name: "调光" },
        { ...boundKey(lamp, 1), button_id: 1, button_name: "灯光" },
      ]),
      panelScreen(2, "窗帘", [{ ...boundKey("窗帘开合帘", 18), button_id: 0, button_name: "窗帘" }]),
      panelScreen(3, "空调", [{ ...boundKey("空调暖通联网温控器", 7), button_id: 0, button_name: "空调" }]),
    ],
  },
};

const stem: Partial<PlannedDevice> = {
  version: "LNPX-STEM-A1.3",
  configuration: {
    configList: [
      { button_id: 1, button_name: "灯光", button_mode: 0, button_type: 65, button_ctrls: single },
      { button_id: 2, button_name: "回家", button_mode: 1, button_type: 66, button_ctrls: controls },
      { button_id: 3, button_name: "大门", button_mode: 2, button_type: 11 },
    ],
  },
};

const states = (...numbers: number[]): Fields[] =>
  numbers.map((virtual_channel_id) => ({ virtual_channel_id, channel_mode: 0, scene_mode_ctrl_collection: scene }));

const contacts: Partial<PlannedDevice> = {
  configuration: {
    configList: [
      { channel_id: 1, channel_name: "开关", channel_signal_type: 1, virtualChannelList: states(2) },
      { channel_id: 2, channel_name: "离家", channel_signal_type: 2, virtualChannelList: states(1, 3) },
      { channel_id: 3, channel_name: "大门", channel_signal_type: 3, virtualChannelList: states(2) },
    ],
  },
};

/** Key configurations in the showcase house, with every type of key. */
export const panelSetup = {
  oneTouchSwitchLampControl: touch(1),
  twoTouchSwitchLampControl: touch(2),
  threeTouchSwitchLampControl: touch(3),
  oneTouchSwitchSagacityLampControl: touch(1),
  twoTouchSwitchSagacityLampControl: touch(2),
  threeTouchSwitchSagacityLampControl: touch(3),
  oneKeyTouchPanel: touch(1),
  twoKeyTouchPanel: touch(2),
  threeKeyTouchPanel: touch(3),
  fourKeyTouchPanel: touch(4),
  oneKeySagacityTouchPanel: touch(1),
  twoKeySagacityTouchPanel: touch(2),
  threeKeySagacityTouchPanel: touch(3),
  fourKeySagacityTouchPanel: touch(4),
  sixLightKeyTouchPanel: slaves([1, lamp, 1]),
  sixCurtainsKeyTouchPanel: slaves([1, "窗帘开合帘", 1]),
  sixRollerKeyTouchPanel: slaves([1, "窗帘开合帘", 1]),
  floorHeatingTemControlPanel: slaves([1, "空调暖通地暖集中控制器", 1], [1, "空调暖通地暖集中控制器", 2]),
  lcd,
  MultifunctionPanel: multifunction,
  fourStemNode: stem,
  newfourStemNode: stem,
  fourStemNodeNew: contacts,
  fourStemNodeNew3: contacts,
};
