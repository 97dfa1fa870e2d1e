import type { KindName } from "../devices/deviceKinds";
import type { PlannedDevice } from "./HousePlan";

const periods = "0630,0800,1,22;1200,1330,1,20;1800,2230,1,23;2230,2359,0,16";

/** Schedule with the same periods from Monday to Friday. */
const time_control_set = {
  time_period_type: 1,
  SUN: "",
  ...Object.fromEntries(["MON", "TUE", "WED", "THU", "FRI"].map((day) => [day, periods])),
  SAT: "",
};

/** Notifies the user if the room is cold. */
const coldRule = {
  messageType: "temperature",
  compareType: "smartScene",
  switch: "on",
  type: "device",
  function: { max: 16, ch: 1 },
  keyword: ["temperature"],
  charType: "double",
};

/** Typical user settings of climate devices. */
export const climateSetup = {
  networkingThermostat: { alarmConfig: JSON.stringify([coldRule]) },
  networkingThermostatB: { configuration: { time_control_set } },
  elecfloorHeatingTemControlPanel: { configuration: { time_control_set } },
  VRVAirDevice: { configuration: { aircon_gateway_id: 1, collection_interval: 10 } },
  CommonVrvConditionController: {
    configuration: {
      aircon_type: 0,
      aircon_gateway_id: 1,
      collection_interval: 10,
      min_outdoor_aircon_addr: 0,
      max_outdoor_aircon_addr: 3,
      min_aircon_addr: 1,
      max_aircon_addr: 16,
    },
  },
} satisfies Partial<Record<KindName, Partial<PlannedDevice>>>;
