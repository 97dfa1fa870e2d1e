import type { Navigator } from "./stack";

/** For an `open…` function whose page is to take the place of the one on top. */
export const inPlace = (navigator: Navigator): Navigator => ({ ...navigator, push: navigator.replace });
