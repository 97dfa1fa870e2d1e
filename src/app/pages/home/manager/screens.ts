import { pages } from "#app/navigation/screenRegistries";

const screens = {
  DeviceManagerView: () => import("./DeviceManagerView").then((module) => module.DeviceManagerView),
  ChangeRoomPage: () => import("./ChangeRoomPage").then((module) => module.ChangeRoomPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
