import { pages } from "#app/navigation/screenRegistries";

const screens = {
  RoomOverviewPage: () => import("./RoomOverviewPage").then((module) => module.RoomOverviewPage),
  DeviceOfRoom: () => import("./DeviceOfRoom").then((module) => module.DeviceOfRoom),
  AddRoomPages: () => import("./AddRoomPages").then((module) => module.AddRoomPages),
  RoomSelectPicture: () => import("./RoomSelectPicture").then((module) => module.RoomSelectPicture),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
