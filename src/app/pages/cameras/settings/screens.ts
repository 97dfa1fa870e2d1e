import { pages, settingsViews } from "#app/navigation/screenRegistries";

settingsViews.add({
  CameraDeviceControlView: () => import("./CameraDeviceControlView").then((module) => module.CameraDeviceControlView),
  EzvizDeviceControlView: () => import("./EzvizDeviceControlView").then((module) => module.EzvizDeviceControlView),
});
const screens = {
  ModifyLCAlarmPlanPages: () => import("./ModifyLCAlarmPlanPages").then((module) => module.ModifyLCAlarmPlanPages),
  LCAlarmPlansEditAndAddPages: () =>
    import("./LCAlarmPlansEditAndAddPages").then((module) => module.LCAlarmPlansEditAndAddPages),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
