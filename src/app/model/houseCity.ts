import { appText } from "#app/translation/appText";
import { AppData } from "./AppData";
import { session } from "./session";

const UNKNOWN_CITY = "未知地点";

/** Returns a house's city, empty if `location` is only the text for an unknown one. */
export const knownCity = (location: unknown): string =>
  typeof location !== "string" || [UNKNOWN_CITY, appText(UNKNOWN_CITY)].includes(location) ? "" : location;

/** Returns the house's city, empty if unknown. A newly saved city is used until the model's value changes. */
export function houseCity(): string {
  const { savedPlace } = session;
  return knownCity(savedPlace?.before === AppData.location ? savedPlace?.location : AppData.location);
}
