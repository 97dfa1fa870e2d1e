import { appText } from "#app/translation/appText";
import { pages } from "./screenRegistries";
import type { Route } from "./stack";

/** Returns the title of a page that failed to load. Empty if the route's name is only an identifier of the code. */
export const routeTitle = ({ name, component }: Route): string =>
  name === component || pages.has(name) ? "" : appText(name);
