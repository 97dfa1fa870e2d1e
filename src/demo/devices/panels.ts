import { lampChannels } from "./channels";
import type { DeviceKind } from "./DeviceKind";
import { keySwitch } from "./lamps";

/** A panel that only controls others; the rest of them also switch lamps on channels of their own. */
const panel = (typeName: string): DeviceKind => ({ typeName, function: {} });

/** Panels and stem nodes, by type name. */
export const panels = {
  oneKeyTouchPanel: panel("一键触摸面板"),
  twoKeyTouchPanel: panel("两键触摸面板"),
  threeKeyTouchPanel: keySwitch("三键触摸面板", 3),
  fourKeyTouchPanel: panel("四键触摸面板"),
  oneKeySagacityTouchPanel: panel("一键智慧触摸面板"),
  twoKeySagacityTouchPanel: panel("两键智慧触摸面板"),
  threeKeySagacityTouchPanel: panel("三键智慧触摸面板"),
  fourKeySagacityTouchPanel: panel("四键智慧触摸面板"),
  sixLightKeyTouchPanel: panel("六键灯光面板"),
  sixCurtainsKeyTouchPanel: panel("六键窗帘面板"),
  sixRollerKeyTouchPanel: panel("六键卷帘面板"),
  lcd: panel("液晶情景面板"),
  lcdTouchControl: panel("七寸触控屏"),
  lcdTouchControlFourInch: { ...keySwitch("四寸触控屏", 1), channels: lampChannels(1) },
  panelAdapter: panel("面板适配器"),
  MultifunctionPanel: keySwitch("多功能面板", 2),
  fourStemNode: panel("四路干接点"),
  newfourStemNode: panel("新四路干接点"),
  fourStemNodeNew: keySwitch("四路干接点二代", 2),
  fourStemNodeNew3: keySwitch("四路干接点三代", 3),
} satisfies Record<string, DeviceKind>;
