import { pages } from "#app/navigation/screenRegistries";

const screens = {
  AddPLC: () => import("./AddPLC").then((module) => module.AddPLC),
  AddCollectorMeter: () => import("./AddCollectorMeter").then((module) => module.AddCollectorMeter),
  AddElectricityMeter: () => import("./AddElectricityMeter").then((module) => module.AddElectricityMeter),
};
pages.add(screens);

declare module "#app/navigation/PageInputs" {
  interface PageInputs extends InputsOf<typeof screens> {}
}
