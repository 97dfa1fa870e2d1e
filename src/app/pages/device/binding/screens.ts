import { pages, settingsViews } from "../../../navigation/registers";

settingsViews.add({
  ElecFloorHeatingTemControlPanelConfig: () =>
    import("./ElecFloorHeatingTemControlPanelConfig").then((module) => module.ElecFloorHeatingTemControlPanelConfig),
});

pages.add({
  ElecFloorHeatingTemControlPanelChoicePage: () =>
    import("./ElecFloorHeatingTemControlPanelChoicePage").then(
      (module) => module.ElecFloorHeatingTemControlPanelChoicePage,
    ),
});
