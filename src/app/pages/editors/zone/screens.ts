import { pages } from "#app/navigation/screenRegistries";

const screens = { DefencePage: () => import("./DefencePage").then((module) => module.DefencePage) };
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
