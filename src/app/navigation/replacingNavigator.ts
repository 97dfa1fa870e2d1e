import type { Navigator } from "./stack";

/** For an `open…` function whose page is to take the place of the one that `navigator` was given to. */
export const replacingNavigator = (navigator: Navigator): Navigator => ({ ...navigator, push: navigator.replace });
