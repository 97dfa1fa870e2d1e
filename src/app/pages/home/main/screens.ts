import { pageEffects, pages } from "#app/navigation/screenRegistries";
import { loginTasks } from "./loginTasks";

const screens = {
  MainPage() {
    // Preloads the first tab.
    pages.prepare("HomePageView");
    return import("./MainPage").then((module) => module.MainPage);
  },
  MineTabView: () => import("./MineTabView").then((module) => module.MineTabView),
};
pages.add(screens);
pageEffects.set("MainPage", loginTasks);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
