import type { HomeRecord } from "#app/base/records";
import type { Navigator, Route } from "#app/navigation/stack";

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
export function leaveDeleted(navigator: Navigator, route: Route, { attachInfo }: HomeRecord): void {
  const opener = openerOf(route, navigator);
  if (opener && attachInfo?.isCamera && opener.component === attachInfo.component) navigator.remove(opener);
  navigator.remove(route);
}
