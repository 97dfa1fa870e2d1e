import { pages } from "#app/navigation/registers";

pages.add({
  AllScenePage: () => import("./AllScenePage").then((module) => module.AllScenePage),
  SceneAddEdit: () => import("./SceneAddEdit").then((module) => module.SceneAddEdit),
  SceneSelectPic: () => import("./SceneSelectPic").then((module) => module.SceneSelectPic),
});
