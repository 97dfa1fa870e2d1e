import type { Navigator, Route } from "../../../navigation/stack";

const LIVE_VIEWS = ["LechangeLivePage", "EzvizLivePage"];

/** Back to the screen that opened the edit page, whatever lies above it by now; from a deleted camera past its live view. */
export function leaveEditPage(navigator: Navigator, route: Route, isDeleted = false): void {
  const below = navigator.getCurrentRoutes();
  below.length = Math.max(below.indexOf(route), 0);
  if (isDeleted && LIVE_VIEWS.includes(below.at(-1)?.component ?? "")) below.pop();
  const opener = below.at(-1);
  if (opener) navigator.popToRoute(opener);
}
