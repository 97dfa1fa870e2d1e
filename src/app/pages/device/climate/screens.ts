import { controlViews } from "../../../navigation/registers";

const thermostats = () => import("./ThermostatPanel").then((module) => module.ThermostatPanel);

controlViews.add({
  NetworkingThermostat: thermostats,
  NetworkingThermostat_AntiSweat: thermostats,
  NetworkingThermostatB: thermostats,
  ElecFloorHeatingTemControlPanel: thermostats,
  VRVAirControl: () => import("./VRVAirControl").then((module) => module.VRVAirControl),
});
