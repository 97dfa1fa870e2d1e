import { appText } from "#app/translation/appText";
import { pages } from "./screenRegistries";
import type { Route } from "./stack";

/** A page's title where the page itself can't write it. A name from the code would tell nobody anything. */
export const titleOf = ({ name, component }: Route): string =>
  name === component || pages.has(name) ? "" : appText(name);
