import { pages } from "#app/navigation/screenRegistries";

const screens = {
  SceneSelectDevice: () => import("./SceneSelectDevice").then((module) => module.SceneSelectDevice),
  TouchControlSceneSelectPage: () =>
    import("./TouchControlSceneSelectPage").then((module) => module.TouchControlSceneSelectPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
