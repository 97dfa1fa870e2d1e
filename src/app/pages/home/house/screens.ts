import { pages } from "#app/navigation/registers";

pages.add({
  HouseEditPage: () => import("./HouseEditPage").then((module) => module.HouseEditPage),
  ChangePositionPage: () => import("./ChangePositionPage").then((module) => module.ChangePositionPage),
});
