/** Maximum number of missed seconds to report later, for example after the machine was asleep. */
const MAX_MISSED_SECONDS = 60;

const secondOf = (time: number): number => Math.floor(time / 1000);

/** The clock that starts scenes. It shows the real time until it is set. */
export class Clock {
  #offset = 0;
  /** The last reported second. None is reported twice, even if the machine's clock is set back a little. */
  #lastSecond = secondOf(Date.now());
  #timer?: NodeJS.Timeout;

  constructor(private readonly onSecond: (second: Date) => void) {}

  get time(): number {
    return Date.now() + this.#offset;
  }

  start(): void {
    this.#timer = setInterval(() => this.#tick(), 1000);
  }

  /** Sets the clock, which continues from this time. The seconds in between aren't reported. */
  setTime(time: number): void {
    this.#offset = time - Date.now();
    this.#lastSecond = secondOf(time) - 1;
  }

  #tick(): void {
    const now = secondOf(this.time);
    this.#lastSecond = Math.max(this.#lastSecond, now - MAX_MISSED_SECONDS);
    while (this.#lastSecond < now) this.onSecond(new Date(++this.#lastSecond * 1000));
  }

  close(): void {
    clearInterval(this.#timer);
  }
}
