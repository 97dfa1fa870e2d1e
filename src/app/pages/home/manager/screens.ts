import { pages } from "#app/navigation/registers";

pages.add({
  DeviceManagerView: () => import("./DeviceManagerView").then((module) => module.DeviceManagerView),
  ChangeRoomPage: () => import("./ChangeRoomPage").then((module) => module.ChangeRoomPage),
});
