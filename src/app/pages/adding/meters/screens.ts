import { pages } from "#app/navigation/registers";

pages.add({
  AddPLC: () => import("./AddPLC").then((module) => module.AddPLC),
  AddCollectorMeter: () => import("./AddCollectorMeter").then((module) => module.AddCollectorMeter),
  AddElectricityMeter: () => import("./AddElectricityMeter").then((module) => module.AddElectricityMeter),
});
