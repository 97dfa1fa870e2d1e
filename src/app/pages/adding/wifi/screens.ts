import { pages } from "#app/navigation/screenRegistries";

const screens = {
  CommonWifiConfigPage: () => import("./CommonWifiConfigPage").then((module) => module.CommonWifiConfigPage),
  AddWifiDevice: () => import("./AddWifiDevice").then((module) => module.AddWifiDevice),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
