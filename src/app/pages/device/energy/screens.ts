import { controlViews } from "#app/navigation/screenRegistries";

controlViews.add({
  ElectricMonitor: () => import("./ElectricMonitor").then((module) => module.ElectricMonitor),
  GuidewayAmmeter: () => import("./GuidewayAmmeter").then((module) => module.GuidewayAmmeter),
  CollectorMeter: () => import("./CollectorMeter").then((module) => module.CollectorMeter),
});
