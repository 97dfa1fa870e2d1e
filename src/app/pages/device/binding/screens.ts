import { settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  ElecFloorHeatingTemControlPanelConfig: () =>
    import("./HeatingPanelConfig").then((module) => module.ElecFloorHeatingTemControlPanelConfig),
  HeatPanel: () => import("./HeatingPanelConfig").then((module) => module.HeatPanel),
});
