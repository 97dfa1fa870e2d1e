import type { Fields } from "#app/base/records";
import type { PageProps } from "./registers";

/** What each page takes, by its name. Each room's `screens.ts` adds its own. */
// biome-ignore lint/suspicious/noEmptyInterface: the rooms fill it
export interface PageInputs {}

/** A page's own inputs. What every page gets isn't given. Of a choice each side stays whole. */
type Own<Props> = Props extends unknown ? Omit<Props, keyof PageProps> & { [Given in keyof PageProps]?: never } : never;

/** What the components of these rows take. */
export type InputsOf<Rows> = {
  [Page in keyof Rows]: Rows[Page] extends () => Promise<(props: infer Props) => unknown> ? Own<Props> : never;
};

type Params<Inputs> = Partial<Inputs> extends Inputs ? { params?: Inputs } : { params: Inputs };

/** A page to open, with its inputs. */
export type Opening = {
  [Page in keyof PageInputs]: { name: string; component: Page; data?: Fields; isQuit?: boolean } & Params<
    PageInputs[Page]
  >;
}[keyof PageInputs];
