import { settingsViews } from "../../../navigation/registers";

settingsViews.add({
  ElecFloorHeatingTemControlPanelConfig: () =>
    import("./HeatingPanelConfig").then((module) => module.ElecFloorHeatingTemControlPanelConfig),
  HeatPanel: () => import("./HeatingPanelConfig").then((module) => module.HeatPanel),
});
