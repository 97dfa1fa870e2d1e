import { pages } from "#app/navigation/screenRegistries";

const screens = {
  HouseEditPage: () => import("./HouseEditPage").then((module) => module.HouseEditPage),
  ChangePositionPage: () => import("./ChangePositionPage").then((module) => module.ChangePositionPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
