import type { DeviceRecord, Id } from "#app/base/records";
import { isSevenInch } from "#app/catalogue/kindGroups";
import {
  gatewayScreenIconSelectSortFouInch,
  touchControlScreenIconSelect,
  touchControlScreenIconSelectSortNum,
} from "#app/catalogue/panels/panelIcons";
import { touchControlScreen, touchControlScreenFourInch } from "#app/translation/SceneText";
import { type NameRule, nameRules } from "#app/widgets/inputs/nameRules";

interface ScreenRules {
  title: string;
  /** Maximum number of screens, in addition to the home screen. */
  maxScreens: number;
  /** Id of the home screen, which always exists and is always first. */
  homeScreenId?: Id;
  rule: NameRule;
  /** The icons by their id. */
  pictures: readonly string[];
  /** The ids in the order in which they are offered, with their captions. */
  offeredIcons: readonly number[];
  captions: readonly string[];
  /** Icon of a new screen. */
  defaultIcon: number;
  /** The editor of a screen has the unsaved-changes prompt. */
  hasUnsavedPrompt: boolean;
}

const sevenInch: ScreenRules = {
  title: "设置",
  maxScreens: 8,
  rule: nameRules.sevenInchScreen,
  pictures: touchControlScreenIconSelect,
  offeredIcons: touchControlScreenIconSelectSortNum,
  captions: touchControlScreen,
  defaultIcon: 0,
  hasUnsavedPrompt: false,
};

const fourInch: ScreenRules = {
  title: "屏幕",
  maxScreens: 4,
  homeScreenId: 0,
  rule: nameRules.fourInchScreen,
  pictures: gatewayScreenIconSelectSortFouInch,
  // 0 is the icon of the home screen.
  offeredIcons: [1, 2, 3, 4],
  captions: touchControlScreenFourInch.slice(1),
  defaultIcon: 1,
  hasUnsavedPrompt: true,
};

export const screenRulesOf = (panel: DeviceRecord): ScreenRules => (isSevenInch(panel) ? sevenInch : fourInch);
