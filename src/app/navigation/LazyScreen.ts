import { type ComponentType, createElement, useLayoutEffect, useState } from "react";

/** Loads a screen's component. */
export type LoadScreen<Inputs> = () => Promise<ComponentType<Inputs>>;

/** A screen whose code loads when it is first needed. React's `lazy` would delay each screen by 300 ms. */
export class LazyScreen<Inputs extends object> {
  #component: ComponentType<Inputs> | undefined;
  #loading: Promise<void> | undefined;
  readonly #load: LoadScreen<Inputs>;

  constructor(load: LoadScreen<Inputs>) {
    this.#load = load;
  }

  prepare(): Promise<void> {
    this.#loading ??= this.#load().then(
      (component) => {
        this.#component = component;
      },
      (error) => {
        this.#loading = undefined;
        throw error;
      },
    );
    return this.#loading;
  }

  /** Renders nothing until the screen has loaded. If that fails, the nearest error boundary handles the error. */
  readonly Screen = (inputs: Inputs) => {
    const [{ error }, setOutcome] = useState<{ error?: unknown }>({});
    useLayoutEffect(() => {
      if (this.#component) return;
      this.prepare().then(
        () => setOutcome({}),
        (reason) => setOutcome({ error: reason }),
      );
    }, []);
    if (error) throw error;
    return this.#component ? createElement(this.#component, inputs) : null;
  };
}
