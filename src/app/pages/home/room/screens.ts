import { pages } from "#app/navigation/registers";

pages.add({
  RoomOverviewPage: () => import("./RoomOverviewPage").then((module) => module.RoomOverviewPage),
  DeviceOfRoom: () => import("./DeviceOfRoom").then((module) => module.DeviceOfRoom),
  AddRoomPages: () => import("./AddRoomPages").then((module) => module.AddRoomPages),
  RoomSelectPicture: () => import("./RoomSelectPicture").then((module) => module.RoomSelectPicture),
});
