import { pages } from "#app/navigation/registers";

pages.add({
  LechangeLivePage: () => import("./LechangeLivePage").then((module) => module.LechangeLivePage),
  EzvizLivePage: () => import("./EzvizLivePage").then((module) => module.EzvizLivePage),
});
