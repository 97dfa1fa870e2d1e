import { settingsViews } from "#app/navigation/registers";

settingsViews.add({
  ElecFloorHeatingTemControlPanelConfig: () =>
    import("./HeatingPanelConfig").then((module) => module.ElecFloorHeatingTemControlPanelConfig),
  HeatPanel: () => import("./HeatingPanelConfig").then((module) => module.HeatPanel),
});
