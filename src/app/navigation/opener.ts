import type { PageInputs, PageToOpen } from "./PageInputs";
import type { Navigator } from "./stack";

/** The inputs, which callers can omit if the page requires none. */
type Argument<Inputs> = Partial<Inputs> extends Inputs ? [params?: Inputs] : [params: Inputs];

/** Returns a function that opens this page under its own name. */
export const opener =
  <Page extends keyof PageInputs>(page: Page) =>
  (navigator: Navigator, ...[params]: Argument<PageInputs[Page]>): void =>
    // The compiler can't relate the two members of a page that only the caller knows.
    navigator.push({ name: page, component: page, params } as PageToOpen<Page>);
