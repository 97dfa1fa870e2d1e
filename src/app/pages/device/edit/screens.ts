import { pages } from "#app/navigation/screenRegistries";

const screens = { DeviceInfoView: () => import("./DeviceInfoView").then((module) => module.DeviceInfoView) };
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
