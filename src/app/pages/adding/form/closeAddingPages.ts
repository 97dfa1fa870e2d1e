import type { Navigator, Route } from "#app/navigation/stack";
import { closeWithPagesBelow } from "./closeWithPagesBelow";

const isFirstAddingPage = ({ component }: Route): boolean => component === "ScanandInputPage";

/**
 * Closes the page that has added a device, and `count` pages below it, by default all. If the user has added the device
 * from the form of another one, which had no gateway, closes all pages above that form instead: its code and name would
 * be lost.
 */
export function closeAddingPages(navigator: Navigator, route: Route, count = Number.POSITIVE_INFINITY): void {
  const routes = navigator.getCurrentRoutes();
  const start = routes.findLastIndex(isFirstAddingPage);
  const isFromForm = routes.findIndex(isFirstAddingPage) < start;
  closeWithPagesBelow(navigator, route, isFromForm ? routes.indexOf(route) - start : count);
}
