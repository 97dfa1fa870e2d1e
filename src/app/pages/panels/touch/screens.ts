import { reportKeys } from "#app/automation/panel/reportKeys";
import { pages, settingsViews, triggerPickers } from "#app/navigation/screenRegistries";

const TouchPanel = () => import("./TouchPanel").then((module) => module.TouchPanel);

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

reportKeys.add({ TouchReportKeys: () => import("./TouchReportKeys").then((module) => module.TouchReportKeys) });

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
