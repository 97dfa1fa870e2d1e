import type { Fields } from "#app/base/records";
import { controlTypes } from "#app/catalogue/panels/controlTypes";
import { clampInteger } from "./clampInteger";

interface Level {
  type: number;
  field: string;
  label: string;
  unit: string;
  lowest: number;
  highest: number;
  /** Default level. */
  defaultLevel: number;
  /** The level is 0 while the device is off, and setting a higher one switches it on. */
  isOffAtZero?: boolean;
}

interface LevelChoice {
  isOn: boolean;
  level: number;
}

/** Returns the action of a device that has an on/off state and a level. */
function levelAction(settings: Level) {
  const { type, field, lowest, highest, defaultLevel, isOffAtZero = false } = settings;
  const levelFor = ({ isOn, level }: LevelChoice) => (isOffAtZero && !isOn ? 0 : level);
  return {
    ...settings,
    open: (action: Fields = {}): LevelChoice => ({
      isOn: Boolean(action["power_on"]),
      level: clampInteger(lowest, highest, action[field], defaultLevel),
    }),
    switch: ({ level }: LevelChoice, isOn: boolean): LevelChoice => ({ isOn, level: levelFor({ isOn, level }) }),
    setLevel: ({ isOn }: LevelChoice, level: number): LevelChoice => ({
      isOn: isOn || (isOffAtZero && level > 0),
      level,
    }),
    result: (choice: LevelChoice): Fields => ({ type, power_on: choice.isOn, [field]: levelFor(choice) }),
  };
}

export type LevelAction = ReturnType<typeof levelAction>;

export const heatingAction = levelAction({
  type: controlTypes.networkingThermostat,
  field: "temperature",
  label: "温度",
  unit: "℃",
  lowest: 5,
  highest: 35,
  defaultLevel: 25,
});

export const freshAirAction = levelAction({
  type: controlTypes.soniccleanNewWindController,
  field: "wind_size",
  label: "风量",
  unit: "档",
  lowest: 0,
  highest: 5,
  defaultLevel: 0,
  isOffAtZero: true,
});
