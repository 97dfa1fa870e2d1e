import { pages } from "#app/navigation/registers";

pages.add({
  RouterListPage: () => import("./RouterListPage").then((module) => module.RouterListPage),
  RouterSetPage: () => import("./RouterSetPage").then((module) => module.RouterSetPage),
  OneKeySetPage: () => import("./OneKeySetPage").then((module) => module.OneKeySetPage),
  WifiSetPage: () => import("./WifiSetPage").then((module) => module.WifiSetPage),
  RestartRouterPage: () => import("./RestartRouterPage").then((module) => module.RestartRouterPage),
  InternetWebSettingPage: () => import("./InternetWebSettingPage").then((module) => module.InternetWebSettingPage),
});
