import { reportKeys } from "#app/automation/panel/reportKeys";
import { touchTypes } from "#app/catalogue/panels/touchProfiles";
import { pages, settingsViews, triggerPickers } from "#app/navigation/screenRegistries";

const TouchPanel = () => import("./TouchPanel").then((module) => module.TouchPanel);
const TouchReportKeys = () => import("./TouchReportKeys").then((module) => module.TouchReportKeys);

const screens = {
  TouchPanelEditPage: () => import("./TouchPanelEditPage").then((module) => module.TouchPanelEditPage),
};
pages.add(screens);

settingsViews.add({
  TouchPanel,
  SagacityTouchPannel: TouchPanel,
  TouchSwitchChineseWind: TouchPanel,
  AllTouchDevicePage: TouchPanel,
  SixTouchControl: () => import("./SixTouchControl").then((module) => module.SixTouchControl),
});

triggerPickers.add({
  TouchDeviceLinkPage: () => import("./TouchDeviceLinkPage").then((module) => module.TouchDeviceLinkPage),
});

reportKeys.add(Object.fromEntries(touchTypes.map((type) => [type, TouchReportKeys])));

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
