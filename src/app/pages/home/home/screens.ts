import { pages } from "#app/navigation/screenRegistries";

const screens = { HomePageView: () => import("./HomePageView").then((module) => module.HomePageView) };
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
