import { pages } from "#app/navigation/screenRegistries";

const screens = {
  SceneSongListPage: () => import("./SceneSongListPage").then((module) => module.SceneSongListPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
