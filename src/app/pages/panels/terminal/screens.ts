import { reportKeys } from "#app/automation/panel/reportKeys";
import { settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  LCDTouchControlPage: () => import("./LCDTouchControlPage").then((module) => module.LCDTouchControlPage),
});

reportKeys.add({
  lcdTouchControl: () => import("./LCDTouchControlForReport").then((module) => module.LCDTouchControlForReport),
});
