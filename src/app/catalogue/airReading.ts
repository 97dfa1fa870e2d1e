import type { Fields } from "#app/base/records";

/** Stand in for what a sensor hasn't measured yet, for which it sends an empty text. */
const UNMEASURED = { temperature: 25, humidness: 30, illumination: 10 };

export type AirValue = keyof typeof UNMEASURED;

/** What a sensor tells of the air around it, as it comes. */
export const airReading = (state: Fields, value: AirValue): string =>
  String(state[value] ?? "") || `${UNMEASURED[value]}`;
