import { pages } from "#app/navigation/registers";

pages.add({
  ElecFloorHeatingTemControlPanelSetting: () =>
    import("./ElecFloorHeatingTemControlPanelSetting").then((module) => module.ElecFloorHeatingTemControlPanelSetting),
  ElecFloorHeatingTemControlPanelAddTimePage: () =>
    import("./ElecFloorHeatingTemControlPanelAddTimePage").then(
      (module) => module.ElecFloorHeatingTemControlPanelAddTimePage,
    ),
});
