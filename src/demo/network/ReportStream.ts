import type { Home } from "../home/Home";

const TICK_MS = 20;

/** Makes devices change and report at a constant rate, one after the other. */
export class ReportStream {
  #timer?: NodeJS.Timeout;
  #sent = 0;

  constructor(private readonly home: Home) {}

  start(perSecond: number, devices: number): void {
    this.close();
    const lamps = [...this.home.house.devices.values()]
      .filter(({ state }) => "switch_ch1" in state.function)
      .slice(0, devices);
    if (lamps.length === 0) return;
    const begun = performance.now();
    this.#sent = 0;
    this.#timer = setInterval(() => {
      const due = Math.floor(((performance.now() - begun) * perSecond) / 1000);
      for (; this.#sent < due; this.#sent++) {
        const lamp = lamps[this.#sent % lamps.length];
        this.home.report(lamp, this.home.write(lamp, { function: { switch_ch1_reverse: 1 } }));
      }
    }, TICK_MS);
  }

  /** Returns the number of reports that were sent. */
  close(): number {
    clearInterval(this.#timer);
    return this.#sent;
  }
}
