import { pages } from "#app/navigation/registers";

pages.add({
  CommonWifiConfigPage: () => import("./CommonWifiConfigPage").then((module) => module.CommonWifiConfigPage),
  AddWifiDevice: () => import("./AddWifiDevice").then((module) => module.AddWifiDevice),
});
