import { pages } from "#app/navigation/screenRegistries";

const screens = {
  AboutApp: () => import("./AboutApp").then((module) => module.AboutApp),
  Problems: () => import("./Problems").then((module) => module.Problems),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
