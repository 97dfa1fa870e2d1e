import { pages, pageWork } from "#app/navigation/registers";
import { mainWork } from "./mainWork";

const screens = {
  MainPage() {
    // Its first tab.
    pages.prepare("HomePageView");
    return import("./MainPage").then((module) => module.MainPage);
  },
  MineTabView: () => import("./MineTabView").then((module) => module.MineTabView),
};
pages.add(screens);
pageWork.set("MainPage", mainWork);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
