import { pages, pageWork } from "../../navigation/registers";
import { mainWork } from "./mainWork";
import { WelcomePage } from "./WelcomePage";

pages.add({
  WelcomePage: async () => WelcomePage,
  MainPage: () => import("./MainPage").then((module) => module.MainPage),
  MineTabView: () => import("./MineTabView").then((module) => module.MineTabView),
});
pageWork.set("MainPage", mainWork);
