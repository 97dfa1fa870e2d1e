import { pages } from "#app/navigation/screenRegistries";

const screens = {
  UpdateDevicePage: () => import("./UpdateDevicePage").then((module) => module.UpdateDevicePage),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
