import { appText } from "#app/translation/appText";
import { AppData } from "./AppData";
import { session } from "./session";

const NOWHERE = "未知地点";

/** A house's place; empty for the words that stand where none is known. */
export const knownCity = (location: unknown): string =>
  typeof location !== "string" || [NOWHERE, appText(NOWHERE)].includes(location) ? "" : location;

/** Where the house is, empty if unknown. What was just saved counts until the model says something new. */
export function houseCity(): string {
  const { savedPlace } = session;
  return knownCity(savedPlace?.before === AppData.location ? savedPlace?.location : AppData.location);
}
