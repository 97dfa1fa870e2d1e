import { reportKeys } from "#app/automation/panel/reportKeys";
import { settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  LCDTouchControlPage: () => import("./LCDTouchControlPage").then((module) => module.LCDTouchControlPage),
});

reportKeys.add({
  LCDTouchControlForReport: () =>
    import("./LCDTouchControlForReport").then((module) => module.LCDTouchControlForReport),
});
