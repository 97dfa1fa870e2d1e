import { pages } from "#app/navigation/registers";

pages.add({
  DoorStationMonitorPage: () => import("./DoorStationMonitorPage").then((module) => module.DoorStationMonitorPage),
  DoorCallPage: () => import("./DoorCallPage").then((module) => module.DoorCallPage),
});
