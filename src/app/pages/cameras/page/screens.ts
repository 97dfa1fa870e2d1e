import { pages } from "#app/navigation/screenRegistries";

const screens = {
  LechangeLivePage: () => import("./LechangeLivePage").then((module) => module.LechangeLivePage),
  EzvizLivePage: () => import("./EzvizLivePage").then((module) => module.EzvizLivePage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
