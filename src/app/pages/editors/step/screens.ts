import { pages } from "#app/navigation/registers";

pages.add({
  DLActionSelectPage: () => import("./DLActionSelectPage").then((module) => module.DLActionSelectPage),
  DLDelayTimeSettingPage: () => import("./DLDelayTimeSettingPage").then((module) => module.DLDelayTimeSettingPage),
  DLDefenceSelectPage: () => import("./DLDefenceSelectPage").then((module) => module.DLDefenceSelectPage),
  DLActionDeviceConfigPage: () =>
    import("./DLActionDeviceConfigPage").then((module) => module.DLActionDeviceConfigPage),
});
