import type { Fields } from "#app/base/records";
import type { PageInputs, PageToOpen } from "./PageInputs";

/** An open screen. `params` become the screen's inputs; the screen reads the other fields from its own `route`. */
export interface Route {
  /** Pages use this text to recognize each other. `component` selects the screen. */
  name: string;
  /** The name under which the screen is registered. */
  component: string;
  params?: Fields;
  /** Login screens: why they were opened (`isQuit`, `passwordChanged`); the device edit page: the record. */
  data?: Fields;
  /** The list of gateways: whether it has replaced all other screens, so that going back opens the login page. */
  isQuit?: boolean;
}

export interface Navigator {
  push<Page extends keyof PageInputs>(page: PageToOpen<Page>): void;
  /** Opens a screen above all others. It stays until it closes itself or the login ends, even if the others close. */
  raise<Page extends keyof PageInputs>(page: PageToOpen<Page>): void;
  /** Moves the top screen that isn't raised above the raised ones, until it closes or another screen is raised. */
  surface(): void;
  pop(): void;
  /** Closes this screen, even if others are above it. Those stay open. */
  remove(route: Route): void;
  replace<Page extends keyof PageInputs>(page: PageToOpen<Page>): void;
  resetTo<Page extends keyof PageInputs>(page: PageToOpen<Page>): void;
  popToTop(): void;
  popToRoute(route: Route): void;
  getCurrentRoutes(): Route[];
}

/** Starts the work of a screen, which lasts as long as the screen is on the stack. Returns a function that ends it. */
export type PageEffect = (navigator: Navigator, route: Route) => () => void;

/** The open screens. A closed screen's work ends before that of the next starts: a logout finishes before a login. */
export class ScreenStack implements Navigator {
  #routes: readonly Route[] = [];
  #raised: readonly Route[] = [];
  #all: readonly Route[] = [];
  /** The raised screens are below this one, and below the screens that it opens. */
  #surfaced?: Route;
  readonly #ends = new Map<Route, () => void>();
  readonly #watchers = new Set<() => void>();
  readonly #workOf: (component: string) => PageEffect | undefined;

  constructor(workOf: (component: string) => PageEffect | undefined) {
    this.#workOf = workOf;
  }

  push = (route: Route): void => this.#set([...this.#routes, this.#own(route)]);
  raise = (route: Route): void => {
    this.#surfaced = undefined;
    this.#set(this.#routes, [...this.#raised, this.#own(route)]);
  };
  surface = (): void => {
    this.#surfaced = this.#routes.at(-1);
    this.#set(this.#routes);
  };
  pop = (): void => {
    if (this.#routes.length > 1) this.#set(this.#routes.slice(0, -1));
  };
  remove = (route: Route): void => {
    const without = (routes: readonly Route[]) => routes.filter((other) => other !== route);
    if (this.#raised.includes(route)) this.#set(this.#routes, without(this.#raised));
    else if (this.#routes.length > 1) this.#set(without(this.#routes));
  };
  replace = (route: Route): void => this.#set([...this.#routes.slice(0, -1), this.#own(route)]);
  resetTo = (route: Route): void => this.#set([this.#own(route)], []);
  popToTop = (): void => this.#set(this.#routes.slice(0, 1));
  popToRoute = (route: Route): void => {
    const index = this.#routes.indexOf(route);
    if (index >= 0) this.#set(this.#routes.slice(0, index + 1));
  };
  getCurrentRoutes = (): Route[] => [...this.#routes];

  /** Returns all screens, bottom first. The array stays the same until the stack changes. */
  routes = (): readonly Route[] => this.#all;
  /** Returns a screen's navigator. It closes or replaces this screen, even if another one has opened above it. */
  navigatorOf = (route: Route): Navigator => ({
    ...this,
    pop: () => this.remove(route),
    replace: (next) => {
      const index = this.#routes.indexOf(route);
      this.#set(this.#routes.toSpliced(index < 0 ? this.#routes.length : index, 1, this.#own(next)));
    },
  });
  /** Closes the top screen. Returns false if it is the only one. */
  back = (): boolean => {
    if (this.#all.length < 2) return false;
    this.navigatorOf(this.#all.at(-1)!).pop();
    return true;
  };
  watch = (watcher: () => void): (() => void) => {
    this.#watchers.add(watcher);
    return () => this.#watchers.delete(watcher);
  };

  /** Closes all screens and ends their work, the top one first. */
  close(): void {
    this.#set([], []);
  }

  /** Copies a route that is open already: each route object identifies one screen. */
  #own(route: Route): Route {
    return this.#all.includes(route) ? { ...route } : route;
  }

  #set(routes: readonly Route[], raised = this.#raised): void {
    const previous = this.#all;
    const surfacedIndex = this.#surfaced ? routes.indexOf(this.#surfaced) : -1;
    const updated = surfacedIndex < 0 ? [...routes, ...raised] : routes.toSpliced(surfacedIndex, 0, ...raised);
    [this.#routes, this.#raised, this.#all] = [routes, raised, updated];
    for (const route of previous.toReversed()) {
      if (updated.includes(route)) continue;
      const end = this.#ends.get(route);
      this.#ends.delete(route);
      end?.();
    }
    for (const route of updated) {
      // The work of another screen may have changed the stack since then.
      if (previous.includes(route) || !this.#all.includes(route)) continue;
      const end = this.#workOf(route.component)?.(this, route);
      if (end) this.#ends.set(route, end);
    }
    for (const watcher of [...this.#watchers]) watcher();
  }
}
