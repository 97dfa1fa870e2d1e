import type { Fields } from "#app/base/records";
import type { Opening, PageInputs } from "./PageInputs";

/** One open screen. `params` become the screen's inputs; the screen reads the other fields from its own `route`. */
export interface Route {
  /** By this text pages recognise each other; it is no key to the screen. */
  name: string;
  /** The registered name of the screen. */
  component: string;
  params?: Fields;
  /** Login screens: why they were opened (`isQuit`, `passwordChanged`); the device edit page: the record. */
  data?: Fields;
  /** The list of gateways: it was opened in place of all other screens, so going back opens the login. */
  isQuit?: boolean;
}

export interface Navigator {
  push<Page extends keyof PageInputs>(page: Opening<Page>): void;
  /** Opens a screen above all others. Whatever becomes of those, it stays until it closes itself or the login ends. */
  raise<Page extends keyof PageInputs>(page: Opening<Page>): void;
  /** Puts the uppermost of the others above the raised screens as well, until it closes or the next one is raised. */
  surface(): void;
  pop(): void;
  /** Closes this screen, wherever it lies by now; those above it stay. */
  remove(route: Route): void;
  replace<Page extends keyof PageInputs>(page: Opening<Page>): void;
  resetTo<Page extends keyof PageInputs>(page: Opening<Page>): void;
  popToTop(): void;
  popToRoute(route: Route): void;
  getCurrentRoutes(): Route[];
}

/** The work of a screen that lasts as long as its place on the stack; gives back how to end it. */
export type PageEffect = (navigator: Navigator, route: Route) => () => void;

/** The one stack of screens, bottom first. Work ends before the next screen opens, so a logout is over when a login begins. */
export class ScreenStack implements Navigator {
  #routes: readonly Route[] = [];
  #raised: readonly Route[] = [];
  #all: readonly Route[] = [];
  /** The raised screens lie below this one and what it opens. */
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
    const others = (routes: readonly Route[]) => routes.filter((other) => other !== route);
    if (this.#raised.includes(route)) this.#set(this.#routes, others(this.#raised));
    else if (this.#routes.length > 1) this.#set(others(this.#routes));
  };
  replace = (route: Route): void => this.#set([...this.#routes.slice(0, -1), this.#own(route)]);
  resetTo = (route: Route): void => this.#set([this.#own(route)], []);
  popToTop = (): void => this.#set(this.#routes.slice(0, 1));
  popToRoute = (route: Route): void => {
    const place = this.#routes.indexOf(route);
    if (place >= 0) this.#set(this.#routes.slice(0, place + 1));
  };
  getCurrentRoutes = (): Route[] => [...this.#routes];

  /** All screens, the raised ones last. The same list until the stack changes. */
  routes = (): readonly Route[] => this.#all;
  /** What a screen is given. It closes and replaces itself: a tapped notification may have opened another over it meanwhile. */
  navigatorOf = (route: Route): Navigator => ({
    ...this,
    pop: () => this.remove(route),
    replace: (next) => {
      const place = this.#routes.indexOf(route);
      this.#set(this.#routes.toSpliced(place < 0 ? this.#routes.length : place, 1, this.#own(next)));
    },
  });
  /** Closes the uppermost screen; false when it is the only one. */
  back = (): boolean => {
    if (this.#all.length < 2) return false;
    this.navigatorOf(this.#all.at(-1)!).pop();
    return true;
  };
  watch = (watcher: () => void): (() => void) => {
    this.#watchers.add(watcher);
    return () => this.#watchers.delete(watcher);
  };

  /** Ends the work of every screen, the top one first. */
  close(): void {
    this.#set([], []);
  }

  /** A record stands for one screen: opening one that is open already opens another screen. */
  #own(route: Route): Route {
    return this.#all.includes(route) ? { ...route } : route;
  }

  #set(routes: readonly Route[], raised = this.#raised): void {
    const before = this.#all;
    const place = this.#surfaced ? routes.indexOf(this.#surfaced) : -1;
    const next = place < 0 ? [...routes, ...raised] : routes.toSpliced(place, 0, ...raised);
    [this.#routes, this.#raised, this.#all] = [routes, raised, next];
    for (const route of before.toReversed()) {
      if (next.includes(route)) continue;
      const end = this.#ends.get(route);
      this.#ends.delete(route);
      end?.();
    }
    for (const route of next) {
      // The work of another screen may have moved the stack on.
      if (before.includes(route) || !this.#all.includes(route)) continue;
      const end = this.#workOf(route.component)?.(this, route);
      if (end) this.#ends.set(route, end);
    }
    for (const watcher of [...this.#watchers]) watcher();
  }
}
