import { pages } from "#app/navigation/screenRegistries";

const screens = {
  ButtonSortGridPage: () => import("./ButtonSortGridPage").then((module) => module.ButtonSortGridPage),
  ScreenAddEditPage: () => import("./ScreenAddEditPage").then((module) => module.ScreenAddEditPage),
  ScreenSettingPage: () => import("./ScreenSettingPage").then((module) => module.ScreenSettingPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
