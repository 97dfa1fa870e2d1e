import type { Opening, PageInputs } from "./PageInputs";
import type { Navigator } from "./stack";

/** Returns a function that opens this page under its own name. */
export const opener =
  <Page extends keyof PageInputs>(page: Page) =>
  (navigator: Navigator, params: PageInputs[Page]): void =>
    // The compiler can't relate the two members of a page that only the caller knows.
    navigator.push({ name: page, component: page, params } as Opening);
