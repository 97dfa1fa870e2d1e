import type { Fields } from "#app/base/records";
import type { PageProps } from "./screenRegistries";

/** The inputs of each page, by the page's name. Each `screens.ts` adds its pages. */
// biome-ignore lint/suspicious/noEmptyInterface: each `screens.ts` extends it
export interface PageInputs {}

/**
 * A page's inputs without those that every page gets from the screen stack. The conditional type keeps the members of a
 * union apart. The first mapped type makes the compiler's messages list the inputs, which `Omit` doesn't. The second
 * makes the compiler reject inputs of a page that has none: a type without members would accept them.
 */
type Own<Props> = Props extends unknown
  ? { [Input in keyof Props as Exclude<Input, keyof PageProps>]: Props[Input] } & { [Given in keyof PageProps]?: never }
  : never;

/** The inputs of the pages that a `screens.ts` registers. */
export type InputsOf<Rows> = {
  [Page in keyof Rows]: Rows[Page] extends () => Promise<(props: infer Props) => unknown> ? Own<Props> : never;
};

type Params<Inputs> = Partial<Inputs> extends Inputs ? { params?: Inputs } : { params: Inputs };

/** The names of the pages that take all of these inputs. */
export type PageFor<Inputs> = {
  [Page in keyof PageInputs]: [Inputs, keyof Inputs] extends [PageInputs[Page], keyof PageInputs[Page]] ? Page : never;
}[keyof PageInputs];

/** A page to open, with its inputs. */
export type PageToOpen<Pages extends keyof PageInputs = keyof PageInputs> = {
  [Page in Pages]: { name: string; component: Page; data?: Fields; isQuit?: boolean } & Params<PageInputs[Page]>;
}[Pages];
