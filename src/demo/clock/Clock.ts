/** Maximum number of missed seconds to report later, for example after the machine was asleep. */
const LATEST = 60;

const secondOf = (time: number): number => Math.floor(time / 1000);

/** The clock that starts scenes. It shows the real time until it is set. */
export class Clock {
  #ahead = 0;
  /** The last reported second. None is reported twice, even if the machine's clock is set back a little. */
  #last = secondOf(Date.now());
  #timer?: NodeJS.Timeout;

  constructor(private readonly callOut: (second: Date) => void) {}

  get time(): number {
    return Date.now() + this.#ahead;
  }

  start(): void {
    this.#timer = setInterval(() => this.#tick(), 1000);
  }

  /** Sets the clock, which continues from this time. The seconds in between aren't reported. */
  turn(time: number): void {
    this.#ahead = time - Date.now();
    this.#last = secondOf(time) - 1;
  }

  #tick(): void {
    const now = secondOf(this.time);
    this.#last = Math.max(this.#last, now - LATEST);
    while (this.#last < now) this.callOut(new Date(++this.#last * 1000));
  }

  close(): void {
    clearInterval(this.#timer);
  }
}
