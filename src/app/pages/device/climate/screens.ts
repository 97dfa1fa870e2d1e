import { controlViews, settingsViews } from "#app/navigation/screenRegistries";

const thermostats = () => import("./ThermostatPanel").then((module) => module.ThermostatPanel);
const nather = () => import("./natherControllers");

controlViews.add({
  NetworkingThermostat: thermostats,
  NetworkingThermostat_AntiSweat: thermostats,
  NetworkingThermostatB: thermostats,
  ElecFloorHeatingTemControlPanel: thermostats,
  NatherNewWindController: () => nather().then((module) => module.NatherNewWindController),
  NatherNewWindControllerL2E: () => nather().then((module) => module.NatherNewWindControllerL2E),
  SonicleanNewWindController: () =>
    import("./SonicleanNewWindController").then((module) => module.SonicleanNewWindController),
  VRVAirControl: () => import("./VRVAirControl").then((module) => module.VRVAirControl),
  HeatControl: () => import("./HeatControl").then((module) => module.HeatControl),
});

settingsViews.add({
  NatherNewWindConfig: () => import("./NatherNewWindConfig").then((module) => module.NatherNewWindConfig),
});
