import { settingsViews } from "../../../navigation/registers";

settingsViews.add({
  ElecFloorHeatingTemControlPanelConfig: () =>
    import("./ElecFloorHeatingTemControlPanelConfig").then((module) => module.ElecFloorHeatingTemControlPanelConfig),
});
