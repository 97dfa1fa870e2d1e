import type { Fields } from "#app/base/records";

/** Defaults for values that a sensor hasn't measured yet: it sends an empty string for them. */
const DEFAULTS = { temperature: 25, humidness: 30, illumination: 10 };

export type AirValue = keyof typeof DEFAULTS;

/** Returns a value of an environment sensor as it was sent, or its default. */
export const readingOrDefault = (state: Fields, value: AirValue): string =>
  String(state[value] ?? "") || `${DEFAULTS[value]}`;
