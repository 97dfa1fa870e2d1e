import type { CDPSession, Page } from "playwright-core";
import { TestHome } from "../test/home";
import { AWAITED_CARD_KEY, installProbe } from "./probe";
import { slowDown } from "./slowDown";

const DEVICES = 1000;

/** A build of the app with its own demo home, open on a phone. */
export class Candidate {
  readonly home = new TestHome();
  page!: Page;
  #devtools!: CDPSession;
  #browser!: CDPSession;

  /** `build` is the folder of a built page. */
  async open(build: string): Promise<void> {
    await this.home.start({ page: build });
    await this.home.control("house", { devices: DEVICES });
    this.page = await this.home.phone({ deviceScaleFactor: 2 });
    const context = this.page.context();
    await this.page.addInitScript(installProbe, AWAITED_CARD_KEY);
    await this.page.reload();
    this.#devtools = await context.newCDPSession(this.page);
    this.#browser = await context.browser()!.newBrowserCDPSession();
    await this.#devtools.send("Performance.enable");
    await this.home.logIn(this.page);
  }

  async #processes(...types: string[]) {
    const { processInfo } = await this.#browser.send("SystemInfo.getProcessInfo");
    return processInfo.filter(({ type }) => types.includes(type));
  }

  /** Slows down the page and its workers. Returns a function that ends this. */
  async slowDown(): Promise<() => Promise<void>> {
    const ends = (await this.#processes("renderer")).map(({ id }) => slowDown(id));
    return async () => void (await Promise.all(ends.map((end) => end())));
  }

  /** Returns the processor time (s) spent on rendering so far: all of the page's time except for its scripts. */
  async drawn(): Promise<number> {
    const drawing = await this.#processes("renderer", "GPU");
    const { metrics } = await this.#devtools.send("Performance.getMetrics");
    const scripts = metrics.find(({ name }) => name === "ScriptDuration")!.value;
    return drawing.reduce((sum, { cpuTime }) => sum + cpuTime, -scripts);
  }
}
