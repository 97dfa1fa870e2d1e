import type { Category } from "#app/automation/conditions";

/** Units of the readings, for the categories whose conditions are ranges. */
export const CONDITION_UNITS: Partial<Record<Category, string>> = { light: "Lux", temperature: "℃", humidness: "%RH" };
