import { controlViews } from "#app/navigation/registers";

controlViews.add({
  PowerTimeControllerPage: () => import("./PowerTimeControllerPage").then((module) => module.PowerTimeControllerPage),
});
