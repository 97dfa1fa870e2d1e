/** After a longer sleep of the machine (s), what was due meanwhile isn't made up for. */
const LATEST = 60;

const secondOf = (time: number): number => Math.floor(time / 1000);

/** The clock by which scenes run. It shows the real time until it is turned. */
export class Clock {
  #ahead = 0;
  /** The last second that was called out; none is called twice, even if the machine's own clock is put back a little. */
  #last = secondOf(Date.now());
  #timer?: NodeJS.Timeout;

  constructor(private readonly callOut: (second: Date) => void) {}

  get time(): number {
    return Date.now() + this.#ahead;
  }

  start(): void {
    this.#timer = setInterval(() => this.#tick(), 1000);
  }

  /** From this time on it runs on; what lies between isn't called out. */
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
