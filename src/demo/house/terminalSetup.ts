import type { Fields } from "#app/base/records";
import { REPORT_KEY, SCENE_KEY } from "../devices/keyActionByType";
import { adapterConfiguration, homeScreen } from "../devices/terminals";
import type { PlannedDevice } from "./HousePlan";

const [lamp, dimmer, curtain] = ["照明灯光", "照明调光执行器", "窗帘开合帘"];

const sceneKey = (button_name: string, icon_id: number, scene: Record<string, Fields>): Fields => ({
  ...{ button_name, button_type: SCENE_KEY, icon_id },
  scene_mode_ctrl_collection: Object.entries(scene).map(([deviceKey, given]) => ({ deviceKey, function: given })),
});
const reportKey = (button_name: string, icon_id: number): Fields => ({ button_name, button_type: REPORT_KEY, icon_id });
const pageKey = (button_name: string, button_type: number): Fields => ({ button_name, button_type, icon_id: 0 });
const deviceKey = (button_name: string, button_deviceKey: string, button_type: number, icon_id = 0): Fields => ({
  ...{ button_name, button_type, icon_id, button_deviceKey, button_channel: 1 },
});

const on = { switch_ch1: true };
const off = { switch_ch1: false };
const dimmed = { switch_ch1: true, diming: 40 };

/** The key editors must accept these names, also in English. */
const scenes = [
  sceneKey("影音", 27, { [lamp]: on, [dimmer]: dimmed }),
  reportKey("会客", 25),
  sceneKey("离家", 11, { [lamp]: off, [dimmer]: off }),
  sceneKey("用餐", 28, { [dimmer]: dimmed }),
  sceneKey("睡眠", 8, { [lamp]: off }),
  sceneKey("阅读", 23, { [lamp]: on }),
  sceneKey("音乐", 20, { [dimmer]: dimmed }),
  sceneKey("电视", 16, { [lamp]: off, [dimmer]: dimmed }),
  sceneKey("花园", 29, { [lamp]: on }),
  reportKey("大门", 21),
];
const devices = [deviceKey("灯光", lamp, 1, 4), deviceKey("窗帘", curtain, 18), deviceKey("吊灯", dimmer, 11)];

/** Returns `count` keys of all types. */
function keys(count: number): Fields[] {
  const bound = devices.slice(0, Math.floor(count / 2));
  return [...scenes.slice(0, count - bound.length), ...bound];
}

const screen = (screen_id: number, screen_name: string, screen_icon_id: number, button_list: Fields[]): Fields => ({
  ...{ screen_id, screen_name, screen_icon_id, button_list },
});

/** Numbers the keys across all screens, as the cloud does. */
function terminal(screens: Fields[]): Partial<PlannedDevice> {
  let button_id = 0;
  const screen_list = screens.map((one) => {
    const { screen_id: button_screen_id, button_list } = one;
    const numbered = button_list.map((key: Fields) => ({ ...key, button_id: ++button_id, button_screen_id }));
    return { ...one, button_list: numbered, button_sort_list: numbered.map((key: Fields) => key["button_id"]) };
  });
  return { configuration: { screen_list, screen_sort_list: screens.map(({ screen_id }) => screen_id) } };
}

const slot = (button_id: number, button_screen_id: number, key: Fields): Fields => ({
  ...key,
  button_id,
  button_screen_id,
});

/** Keys of a gateway can only control devices behind it. */
const [pathLight, awning, meter] = ["照明花园灯", "窗帘花园窗帘", "能源花园电表"];

/** Screens and keys of the terminals in the showcase house, and key configurations of its adapter. */
export const terminalSetup = {
  lcdTouchControl: terminal([
    screen(1, "客厅", 5, keys(3)),
    screen(2, "餐厅", 8, keys(5)),
    screen(3, "书房", 4, keys(7)),
    screen(4, "花园", 6, keys(13)),
  ]),
  lcdTouchControlFourInch: terminal([
    homeScreen(keys(3)),
    screen(1, "影音", 1, keys(5)),
    screen(2, "照明", 2, keys(7)),
    screen(3, "书房", 3, keys(13)),
  ]),
  gatewayFourInch: terminal([
    homeScreen([
      sceneKey("花园", 29, { [pathLight]: on, [awning]: { curtain_percent: 100 } }),
      reportKey("大门", 21),
      deviceKey("灯光", pathLight, 1, 4),
      deviceKey("窗帘", awning, 18),
      pageKey("消息", 50),
    ]),
    screen(1, "能源", 1, [{ ...deviceKey("电表", meter, 17), button_channel: 0 }, pageKey("分项计量", 52)]),
  ]),
  panelAdapter: {
    configuration: adapterConfiguration(
      [
        slot(1, 1, sceneKey("影音", 27, { [lamp]: on, [dimmer]: dimmed })),
        slot(5, 1, deviceKey("灯光", lamp, 1)),
        slot(7, 1, { ...deviceKey("窗帘", "窗帘双轨窗帘", 10), button_channel: 2 }),
      ],
      [slot(1, 2, sceneKey("离家", 11, { [lamp]: off, [dimmer]: off }))],
    ),
  },
} satisfies Record<string, Partial<PlannedDevice>>;
