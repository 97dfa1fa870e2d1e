import { lampChannels } from "./channels";
import type { DeviceKind, DeviceKinds } from "./DeviceKind";
import { switchWithChannels } from "./lamps";
import { lcdConfigurationChanges, lcdKeyAction } from "./lcdPanel";
import { multifunctionConfigurationChanges, multifunctionKeyAction } from "./multifunctionPanel";
import { dryContactInputs, stemNodeInputs } from "./stemNodes";
import { fourInchTerminal, panelAdapter, sevenInchTerminal } from "./terminals";
import { listedKeys, touchKeys } from "./touchKeys";

/** Configuration of a new LCD panel: a screen with one key that has no function yet. */
const newLcd = {
  screenList: [{ screen_id: 1, screen_type: 0, screen_button_total: 1, screen_name: "一按键", buttonList: [] }],
};

/** A panel that only controls other devices. The other panels also switch lamps on their own channels. */
const panel = (typeName: string, keys?: Partial<DeviceKind>): DeviceKind => ({ typeName, function: {}, ...keys });

/** Panels and stem nodes, by type name. */
export const panels = {
  oneKeyTouchPanel: panel("一键触摸面板", touchKeys),
  twoKeyTouchPanel: panel("两键触摸面板", touchKeys),
  threeKeyTouchPanel: { ...switchWithChannels("三键触摸面板", 3), ...touchKeys },
  fourKeyTouchPanel: panel("四键触摸面板", touchKeys),
  oneKeySagacityTouchPanel: panel("一键智慧触摸面板", touchKeys),
  twoKeySagacityTouchPanel: panel("两键智慧触摸面板", touchKeys),
  threeKeySagacityTouchPanel: panel("三键智慧触摸面板", touchKeys),
  fourKeySagacityTouchPanel: panel("四键智慧触摸面板", touchKeys),
  sixLightKeyTouchPanel: panel("六键灯光面板", listedKeys),
  sixCurtainsKeyTouchPanel: panel("六键窗帘面板", listedKeys),
  sixRollerKeyTouchPanel: panel("六键卷帘面板", listedKeys),
  lcd: panel("液晶情景面板", {
    configuration: newLcd,
    setUp: { request: "CONFIGURATION_LCD", change: lcdConfigurationChanges },
    press: lcdKeyAction,
  }),
  lcdTouchControl: panel("七寸触控屏", sevenInchTerminal),
  lcdTouchControlFourInch: { ...switchWithChannels("四寸触控屏", 1), channels: lampChannels(1), ...fourInchTerminal },
  panelAdapter: panel("面板适配器", panelAdapter),
  MultifunctionPanel: {
    ...switchWithChannels("多功能面板", 2),
    configuration: { screen_list: [] },
    setUp: { request: "CONFIGURATION_MULTIFUNCTION_PANEL", change: multifunctionConfigurationChanges },
    press: multifunctionKeyAction,
  },
  fourStemNode: panel("四路干接点", stemNodeInputs),
  newfourStemNode: panel("新四路干接点", stemNodeInputs),
  fourStemNodeNew: { ...switchWithChannels("四路干接点二代", 2), ...dryContactInputs },
  fourStemNodeNew3: { ...switchWithChannels("四路干接点三代", 3), ...dryContactInputs },
} satisfies DeviceKinds;
