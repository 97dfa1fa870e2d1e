import type { Navigator, Route } from "#app/navigation/stack";

/** Closes a page and the one from which it was opened, even if others are on top. The first page stays open. */
export function closeWithPageBelow(navigator: Navigator, route: Route): void {
  const routes = navigator.getCurrentRoutes();
  const index = routes.indexOf(route);
  for (const routeToClose of routes.slice(Math.max(1, index - 1), index + 1)) navigator.remove(routeToClose);
}
