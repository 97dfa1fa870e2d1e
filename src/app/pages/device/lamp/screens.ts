import { controlViews } from "#app/navigation/screenRegistries";

controlViews.add({
  SwitchPage: () => import("./SwitchPage").then((module) => module.SwitchPage),
  LightDevicePage: () => import("./LightDevicePage").then((module) => module.LightDevicePage),
  ColorPage: () => import("./ColorPage").then((module) => module.ColorPage),
});
