import { pages } from "#app/navigation/screenRegistries";

const screens = {
  RouterListPage: () => import("./RouterListPage").then((module) => module.RouterListPage),
  RouterSetPage: () => import("./RouterSetPage").then((module) => module.RouterSetPage),
  OneKeySetPage: () => import("./OneKeySetPage").then((module) => module.OneKeySetPage),
  WifiSetPage: () => import("./WifiSetPage").then((module) => module.WifiSetPage),
  RestartRouterPage: () => import("./RestartRouterPage").then((module) => module.RestartRouterPage),
  InternetWebSettingPage: () => import("./InternetWebSettingPage").then((module) => module.InternetWebSettingPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
