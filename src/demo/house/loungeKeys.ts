import { boundKey, panelScreen } from "../devices/multifunctionPanel";

/** Next to the sofa: the first key runs a scene, the second triggers linkages, the third switches the floor lamp. */
const touch = {
  configlist: [
    {
      channel: 1,
      scene_mode_ctrl_collection: [
        { deviceKey: "客厅吊灯", function: { switch_ch1: true, diming: 30 } },
        { deviceKey: "客厅氛围灯", function: { switch_ch1: true, diming: 20 } },
      ],
    },
    { channel: 2, slave_deviceKey: "", slave_channel: 1 },
    { channel: 3, slave_deviceKey: "客厅落地灯", slave_channel: 1 },
  ],
};

const lcd = {
  screenList: [
    {
      ...{ screen_id: 1, screen_type: 0, screen_button_total: 4, screen_name: "四按键", screen_deviceKey: "" },
      buttonList: [
        {
          ...{ button_id: 1, button_name: "回家", button_mode: 1, icon_name: "map19.bmp" },
          button_ctrls: [
            { type: 0, deviceKey: "客厅落地灯", ch: 1, switch_ch1: true },
            { type: 1, deviceKey: "客厅吊灯", switch_ch1: true, diming: 80 },
          ],
        },
        {
          ...{ button_id: 2, button_name: "离家", button_mode: 1, icon_name: "map18.bmp" },
          button_ctrls: [
            { type: 0, deviceKey: "客厅落地灯", ch: 1, switch_ch1: false },
            { type: 1, deviceKey: "客厅吊灯", switch_ch1: false, diming: 0 },
          ],
        },
        {
          ...{ button_id: 3, button_name: "射灯", button_mode: 0, icon_name: "map1.bmp" },
          button_ctrls: [{ type: 0, deviceKey: "客厅触摸开关", ch: 2, switch_ch1: true }],
        },
      ],
    },
    {
      ...{ screen_id: 2, screen_type: 2, screen_button_total: 0, screen_name: "联网温控" },
      ...{ screen_deviceKey: "客厅空调", buttonList: [] },
    },
  ],
  gesture_left_enable: false,
  gesture_right_enable: true,
  gesture_right_screen_id: 1,
  gesture_right_button_id: 1,
};

const panel = {
  screen_list: [
    panelScreen(0, "场景", [
      {
        ...{ button_id: 0, button_type: 0, button_name: "影音", button_icon: 19 },
        scene_mode_ctrl_collection: [
          { deviceKey: "客厅吊灯", function: { switch_ch1: false } },
          { deviceKey: "客厅氛围灯", function: { switch_ch1: true, diming: 20 } },
        ],
      },
      { button_id: 1, button_type: 255, button_name: "晚安", button_icon: 8 },
    ]),
    panelScreen(1, "灯光", [
      { ...boundKey("客厅吊灯", 11), button_id: 0, button_name: "吊灯" },
      { ...boundKey("客厅触摸开关", 1, 3), button_id: 1, button_name: "灯带" },
    ]),
    panelScreen(2, "窗帘", [{ ...boundKey("客厅窗帘", 18), button_id: 0, button_name: "窗帘" }]),
  ],
};

/** Configurations of the keys in the lounge, in the formats of their panels. */
export const loungeKeys = { touch, lcd, panel };
