import { pages } from "#app/navigation/screenRegistries";

const screens = {
  ButtonAddEditScenePage: () => import("./ButtonAddEditScenePage").then((module) => module.ButtonAddEditScenePage),
  ButtonAddEditSceneReportPage: () =>
    import("./ButtonAddEditSceneReportPage").then((module) => module.ButtonAddEditSceneReportPage),
  ButtonAddEditDevicePage: () => import("./ButtonAddEditDevicePage").then((module) => module.ButtonAddEditDevicePage),
  ChooseButtonTypePage: () => import("./ChooseButtonTypePage").then((module) => module.ChooseButtonTypePage),
  DeviceConfigSceneView: () => import("./DeviceConfigSceneView").then((module) => module.DeviceConfigSceneView),
  ImageSelectPageFourInch: () => import("./ImageSelectPageFourInch").then((module) => module.ImageSelectPageFourInch),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
