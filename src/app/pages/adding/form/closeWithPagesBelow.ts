import type { Navigator, Route } from "#app/navigation/stack";

/** Closes a page and `count` pages below it, even if others are on top. The first page stays open. */
export function closeWithPagesBelow(navigator: Navigator, route: Route, count: number): void {
  const routes = navigator.getCurrentRoutes();
  const index = routes.indexOf(route);
  for (const routeToClose of routes.slice(Math.max(1, index - count), index + 1)) navigator.remove(routeToClose);
}
