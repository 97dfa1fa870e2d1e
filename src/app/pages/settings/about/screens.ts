import { pages } from "#app/navigation/registers";

pages.add({
  AboutApp: () => import("./AboutApp").then((module) => module.AboutApp),
  Problems: () => import("./Problems").then((module) => module.Problems),
});
