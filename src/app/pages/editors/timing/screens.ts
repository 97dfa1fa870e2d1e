import { pages } from "#app/navigation/registers";

pages.add({
  SceneTimingList: () => import("./SceneTimingList").then((module) => module.SceneTimingList),
  SceneSetTiming: () => import("./SceneSetTiming").then((module) => module.SceneSetTiming),
});
