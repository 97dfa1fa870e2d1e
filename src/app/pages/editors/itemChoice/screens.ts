import { pages } from "#app/navigation/registers";

pages.add({
  SceneSelectDevice: () => import("./SceneSelectDevice").then((module) => module.SceneSelectDevice),
  TouchControlSceneSelectPage: () =>
    import("./TouchControlSceneSelectPage").then((module) => module.TouchControlSceneSelectPage),
});
