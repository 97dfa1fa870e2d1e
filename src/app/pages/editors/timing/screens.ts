import { pages } from "#app/navigation/screenRegistries";

const screens = {
  SceneTimingList: () => import("./SceneTimingList").then((module) => module.SceneTimingList),
  SceneSetTiming: () => import("./SceneSetTiming").then((module) => module.SceneSetTiming),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
