import { pages } from "#app/navigation/screenRegistries";

const screens = {
  DoorStationMonitorPage: () => import("./DoorStationMonitorPage").then((module) => module.DoorStationMonitorPage),
  DoorCallPage: () => import("./DoorCallPage").then((module) => module.DoorCallPage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
