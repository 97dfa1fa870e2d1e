import type { Fields } from "#app/base/records";
import type { PageProps } from "./registers";

/** The inputs of each page, by the page's name. Each `screens.ts` adds its pages. */
// biome-ignore lint/suspicious/noEmptyInterface: each `screens.ts` extends it
export interface PageInputs {}

/** A page's inputs without those that every page gets from the screen stack. The conditional type keeps the members of a union apart. */
type Own<Props> = Props extends unknown ? Omit<Props, keyof PageProps> & { [Given in keyof PageProps]?: never } : never;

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
export type Opening = {
  [Page in keyof PageInputs]: { name: string; component: Page; data?: Fields; isQuit?: boolean } & Params<
    PageInputs[Page]
  >;
}[keyof PageInputs];
