import type { HomeRecord } from "#app/base/records";
import type { Navigator, Route } from "#app/navigation/stack";

const openerOf = (route: Route, navigator: Navigator): Route | undefined => {
  const routes = navigator.getCurrentRoutes();
  return routes[routes.indexOf(route) - 1];
};

/** Returns to the screen that opened the edit page, and closes all pages for adding the new device. */
export function leaveReplaced(navigator: Navigator, route: Route): void {
  const opener = openerOf(route, navigator);
  if (opener) navigator.popToRoute(opener);
}

/** Closes the edit page. If it was opened by a camera's live view, closes that as well. */
export function leaveDeleted(navigator: Navigator, route: Route, { attachInfo }: HomeRecord): void {
  const opener = openerOf(route, navigator);
  if (opener && attachInfo?.isCamera && opener.component === attachInfo.component) navigator.remove(opener);
  navigator.remove(route);
}
