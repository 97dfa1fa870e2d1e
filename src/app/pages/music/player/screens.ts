import { pageEffects, pages } from "#app/navigation/screenRegistries";

const screens = {
  BackgroundMusic: () => import("./BackgroundMusic").then((module) => module.BackgroundMusic),
  MusicPlayerPage: () => import("./MusicPlayerPage").then((module) => module.MusicPlayerPage),
};
pages.add(screens);
// A page effect, because the page may be closed before its code has loaded.
pageEffects.set("MusicPlayerPage", (_, { params }) => params!["closed"]);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
