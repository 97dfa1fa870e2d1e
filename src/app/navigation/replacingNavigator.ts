import type { Navigator } from "./stack";

/** Returns a navigator for `open…` functions, with which the new page replaces the current one. */
export const replacingNavigator = (navigator: Navigator): Navigator => ({ ...navigator, push: navigator.replace });
