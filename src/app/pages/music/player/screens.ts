import { pageEffects, pages } from "#app/navigation/screenRegistries";

const screens = {
  BackgroundMusic: () => import("./BackgroundMusic").then((module) => module.BackgroundMusic),
  MusicPlayerPage: () => import("./MusicPlayerPage").then((module) => module.MusicPlayerPage),
};
pages.add(screens);
// Also when it is left before its code has come.
pageEffects.set("MusicPlayerPage", (_, { params }) => params!["closed"]);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
