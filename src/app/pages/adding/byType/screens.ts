import { pages } from "#app/navigation/registers";

pages.add({
  DevicesofScanDevice: () => import("./DevicesofScanDevice").then((module) => module.DevicesofScanDevice),
  ConfigWifiFirstPage: () => import("./ConfigWifiFirstPage").then((module) => module.ConfigWifiFirstPage),
  ConfigDeviceFirstPage: () => import("./ConfigDeviceFirstPage").then((module) => module.ConfigDeviceFirstPage),
  AddBlueToothSocketPage: () => import("./AddBlueToothSocketPage").then((module) => module.AddBlueToothSocketPage),
});
