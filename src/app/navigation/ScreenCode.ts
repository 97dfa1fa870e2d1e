import { type ComponentType, createElement, useLayoutEffect, useState } from "react";

/** Gives a screen's component, whose inputs only the register knows. */
export type Load = () => Promise<ComponentType<never>>;

/** A screen whose code loads when it is first needed. React's own `lazy` would hold each one back for 300 ms. */
export class ScreenCode<Inputs extends object> {
  #component: ComponentType<Inputs> | undefined;
  #loading: Promise<void> | undefined;
  readonly #load: Load;

  constructor(load: Load) {
    this.#load = load;
  }

  prepare(): Promise<void> {
    this.#loading ??= this.#load().then(
      (component) => {
        this.#component = component as unknown as ComponentType<Inputs>;
      },
      (error) => {
        this.#loading = undefined;
        throw error;
      },
    );
    return this.#loading;
  }

  /** Stands for the screen, and shows nothing until it is there. */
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
