import { pages, pageWork } from "#app/navigation/registers";
import { mainWork } from "./mainWork";

pages.add({
  MainPage() {
    // Its first tab.
    pages.prepare("HomePageView");
    return import("./MainPage").then((module) => module.MainPage);
  },
  MineTabView: () => import("./MineTabView").then((module) => module.MineTabView),
});
pageWork.set("MainPage", mainWork);
