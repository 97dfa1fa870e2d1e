import { pages } from "#app/navigation/screenRegistries";

const screens = {
  DLActionSelectPage: () => import("./DLActionSelectPage").then((module) => module.DLActionSelectPage),
  DLDelayTimeSettingPage: () => import("./DLDelayTimeSettingPage").then((module) => module.DLDelayTimeSettingPage),
  DLDefenceSelectPage: () => import("./DLDefenceSelectPage").then((module) => module.DLDefenceSelectPage),
  DLActionDeviceConfigPage: () =>
    import("./DLActionDeviceConfigPage").then((module) => module.DLActionDeviceConfigPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
