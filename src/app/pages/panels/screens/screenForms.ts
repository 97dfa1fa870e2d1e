import type { DeviceRecord, Id } from "#app/base/records";
import { isSevenInch } from "#app/catalogue/kindGroups";
import {
  gatewayScreenIconSelectSortFouInch,
  touchControlScreenIconSelect,
  touchControlScreenIconSelectSortNum,
} from "#app/catalogue/panels/panelIcons";
import { touchControlScreen, touchControlScreenFourInch } from "#app/translation/SceneText";
import { type NameRule, nameRules } from "#app/widgets/inputs/nameRules";

interface ScreenForm {
  title: string;
  /** Maximum number of screens, in addition to the home screen. */
  most: number;
  /** Id of the home screen, which always exists and is always first. */
  home?: Id;
  rule: NameRule;
  /** The icons by their id. */
  pictures: readonly string[];
  /** The ids in the order in which they are offered, with their captions. */
  offered: readonly number[];
  captions: readonly string[];
  /** Icon of a new screen. */
  first: number;
  /** The editor of a screen has the unsaved-changes prompt. */
  asks: boolean;
}

const sevenInch: ScreenForm = {
  title: "设置",
  most: 8,
  rule: nameRules.sevenInchScreen,
  pictures: touchControlScreenIconSelect,
  offered: touchControlScreenIconSelectSortNum,
  captions: touchControlScreen,
  first: 0,
  asks: false,
};

const fourInch: ScreenForm = {
  title: "屏幕",
  most: 4,
  home: 0,
  rule: nameRules.fourInchScreen,
  pictures: gatewayScreenIconSelectSortFouInch,
  // 0 is the icon of the home screen.
  offered: [1, 2, 3, 4],
  captions: touchControlScreenFourInch.slice(1),
  first: 1,
  asks: true,
};

export const screenForm = (panel: DeviceRecord): ScreenForm => (isSevenInch(panel) ? sevenInch : fourInch);
