import type { Category } from "#app/automation/conditions";

/** Categories whose conditions are bounds, with the unit of what is measured. */
export const UNITS: Partial<Record<Category, string>> = { light: "Lux", temperature: "℃", humidness: "%RH" };
