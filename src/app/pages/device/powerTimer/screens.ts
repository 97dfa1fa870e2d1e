import { controlViews } from "#app/navigation/screenRegistries";

controlViews.add({
  PowerTimeControllerPage: () => import("./PowerTimeControllerPage").then((module) => module.PowerTimeControllerPage),
});
