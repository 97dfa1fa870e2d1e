import { pages } from "#app/navigation/screenRegistries";

const screens = {
  AllScenePage: () => import("./AllScenePage").then((module) => module.AllScenePage),
  SceneAddEdit: () => import("./SceneAddEdit").then((module) => module.SceneAddEdit),
  SceneSelectPic: () => import("./SceneSelectPic").then((module) => module.SceneSelectPic),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
