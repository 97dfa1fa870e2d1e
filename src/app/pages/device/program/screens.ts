import { pages } from "#app/navigation/screenRegistries";

const screens = {
  ElecFloorHeatingTemControlPanelSetting: () =>
    import("./ElecFloorHeatingTemControlPanelSetting").then((module) => module.ElecFloorHeatingTemControlPanelSetting),
  ElecFloorHeatingTemControlPanelAddTimePage: () =>
    import("./ElecFloorHeatingTemControlPanelAddTimePage").then(
      (module) => module.ElecFloorHeatingTemControlPanelAddTimePage,
    ),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
