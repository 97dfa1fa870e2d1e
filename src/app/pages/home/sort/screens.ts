import { pages } from "#app/navigation/registers";

pages.add({
  RoomSortPage: () => import("./RoomSortPage").then((module) => module.RoomSortPage),
  CommonSceneSortPage: () => import("./CommonSceneSortPage").then((module) => module.CommonSceneSortPage),
  RoomSceneDeviceSortPage: () => import("./RoomSceneDeviceSortPage").then((module) => module.RoomSceneDeviceSortPage),
});
