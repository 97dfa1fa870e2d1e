import type { Category } from "#app/catalogue/triggers";

/** Units of the readings, for the categories whose conditions are ranges. */
export const CONDITION_UNITS: Record<Category, string | undefined> = {
  light: "Lux",
  temperature: "℃",
  humidness: "%RH",
  people: undefined,
  touch: undefined,
  unknow: undefined,
};
