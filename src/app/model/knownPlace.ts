import { appText } from "../translation/appText";

const NOWHERE = "未知地点";

/** A house's place; empty for the words that stand where none is known. */
export const knownPlace = (location: unknown): string =>
  typeof location !== "string" || [NOWHERE, appText(NOWHERE)].includes(location) ? "" : location;
