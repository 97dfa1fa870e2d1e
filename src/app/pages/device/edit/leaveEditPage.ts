import type { Navigator, Route } from "../../../navigation/stack";

const LIVE_VIEWS = ["LechangeLivePage", "EzvizLivePage"];

const openerOf = (route: Route, navigator: Navigator): Route | undefined => {
  const routes = navigator.getCurrentRoutes();
  return routes[routes.indexOf(route) - 1];
};

/** Back to the screen that opened the edit page, past all that the way to the new device has put above it. */
export function leaveReplaced(navigator: Navigator, route: Route): void {
  const opener = openerOf(route, navigator);
  if (opener) navigator.popToRoute(opener);
}

/** Closes the edit page, and with a camera's the live view that opened it. */
export function leaveDeleted(navigator: Navigator, route: Route): void {
  const opener = openerOf(route, navigator);
  if (opener && LIVE_VIEWS.includes(opener.component)) navigator.remove(opener);
  navigator.remove(route);
}
