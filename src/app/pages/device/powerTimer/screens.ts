import { controlViews } from "../../../navigation/registers";

controlViews.add({
  PowerTimeControllerPage: () => import("./PowerTimeControllerPage").then((module) => module.PowerTimeControllerPage),
});
