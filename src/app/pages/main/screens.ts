import { pages, pageWork } from "../../navigation/registers";
import { mainWork } from "./mainWork";
import { WelcomePage } from "./WelcomePage";

pages.add({
  WelcomePage: async () => WelcomePage,
  MainPage() {
    // Its first tab.
    pages.prepare("HomePageView");
    return import("./MainPage").then((module) => module.MainPage);
  },
  MineTabView: () => import("./MineTabView").then((module) => module.MineTabView),
});
pageWork.set("MainPage", mainWork);
