import { pages } from "#app/navigation/screenRegistries";

const screens = {
  DevicesofScanDevice: () => import("./DevicesofScanDevice").then((module) => module.DevicesofScanDevice),
  ConfigWifiFirstPage: () => import("./ConfigWifiFirstPage").then((module) => module.ConfigWifiFirstPage),
  ConfigDeviceFirstPage: () => import("./ConfigDeviceFirstPage").then((module) => module.ConfigDeviceFirstPage),
  AddBlueToothSocketPage: () => import("./AddBlueToothSocketPage").then((module) => module.AddBlueToothSocketPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
