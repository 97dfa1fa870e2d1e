import { pages } from "#app/navigation/registers";

pages.add({
  ButtonSortGridPage: () => import("./ButtonSortGridPage").then((module) => module.ButtonSortGridPage),
  ScreenAddEditPage: () => import("./ScreenAddEditPage").then((module) => module.ScreenAddEditPage),
  ScreenSettingPage: () => import("./ScreenSettingPage").then((module) => module.ScreenSettingPage),
});
