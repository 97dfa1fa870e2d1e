import { type ComponentType, type LazyExoticComponent, lazy } from "react";
import type { Fields, HomeRecord } from "../base/records";
import type { Navigator, Route, ScreenWork } from "./stack";

/** A screen's code, loaded when it is first needed. */
type Load = () => Promise<ComponentType<never>>;

/** Names of screens of one role. A name that nobody has brought yet leads to the role's stand-in. */
class Register<Inputs> {
  readonly #loads = new Map<string, Load>();
  readonly #screens = new Map<string, LazyExoticComponent<ComponentType<Inputs>>>();
  readonly #standIn: string;

  constructor(standIn: string) {
    this.#standIn = standIn;
  }

  add(rows: Record<string, Load>): void {
    for (const [name, load] of Object.entries(rows)) this.#loads.set(name, load);
  }

  has(name: string): boolean {
    return this.#loads.has(name);
  }

  get(name: string): LazyExoticComponent<ComponentType<Inputs>> {
    const known = this.#loads.has(name) ? name : this.#standIn;
    let screen = this.#screens.get(known);
    if (!screen) {
      const load = this.#loads.get(known)!;
      screen = lazy(async () => {
        try {
          return { default: (await load()) as unknown as ComponentType<Inputs> };
        } catch (error) {
          // Whoever opens the screen again gets a new attempt.
          this.#screens.delete(known);
          throw error;
        }
      });
      this.#screens.set(known, screen);
    }
    return screen;
  }

  /** Fetches a screen's code ahead of its first use. */
  prepare(name: string): void {
    this.#loads
      .get(name)?.()
      .catch(() => {});
  }
}

/** Every page gets the fields of its route's `params` as well. */
export interface PageProps {
  navigator: Navigator;
  route: Route;
}

/** The inputs of a device's control view inside the sheet; `data` is a fresh copy of the record at every repaint. */
export interface ControlViewProps<R = HomeRecord> {
  navigator: Navigator;
  data: R;
  height: number;
  width: number;
  moreCallback(): void;
  cancelCallback(): void;
}

/** The inputs of a device's settings view inside the device edit page. */
export interface SettingsViewProps {
  navigator: Navigator;
  deviceData: HomeRecord;
  onFocusAction(): void;
  functionCallBack(list: Fields[]): void;
  controlRightBtnHidden(visible: boolean): void;
}

export const pages = new Register<PageProps>("ComingSoonPage");
export const controlViews = new Register<ControlViewProps>("ComingSoonView");
export const settingsViews = new Register<SettingsViewProps>("ComingSoonView");

/** Work that starts with a page's place on the stack, by the page's name. */
export const pageWork = new Map<string, ScreenWork>();
