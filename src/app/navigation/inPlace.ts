import type { Navigator } from "./stack";

/** For an `open…` function whose page is to take the place of the one that `navigator` was given to. */
export const inPlace = (navigator: Navigator): Navigator => ({ ...navigator, push: navigator.replace });
