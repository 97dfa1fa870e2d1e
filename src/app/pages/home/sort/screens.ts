import { pages } from "#app/navigation/screenRegistries";

const screens = {
  RoomSortPage: () => import("./RoomSortPage").then((module) => module.RoomSortPage),
  CommonSceneSortPage: () => import("./CommonSceneSortPage").then((module) => module.CommonSceneSortPage),
  RoomSceneDeviceSortPage: () => import("./RoomSceneDeviceSortPage").then((module) => module.RoomSceneDeviceSortPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
