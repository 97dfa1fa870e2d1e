import { type HabitName, METERING_START, usedBy } from "./energyUse";

const SECOND = 1000;
const MINUTE = 60 * SECOND;

/** So long after the last question people may still be looking. */
const ATTENTION = 5 * MINUTE;

/** The voltage of the house, which is never quite the same. */
const voltageAt = (moment: number): number =>
  222 + 4 * Math.sin(moment / (8 * MINUTE)) + 1.5 * Math.sin(moment / (40 * SECOND));

const round = (value: number, digits: number): number => Number(value.toFixed(digits));

/** What hangs on a device or meter that measures energy. */
export class ElectricalLoad {
  /** When it was off. Before it came into the house it wasn't on either. */
  readonly #breaks: { from: number; to: number }[];
  #watchedUntil = 0;

  constructor(
    private readonly habit: HabitName,
    private readonly name: string,
    since = METERING_START,
  ) {
    this.#breaks = [{ from: 0, to: since }];
  }

  #isOnAt = (moment: number): boolean => !this.#breaks.some(({ from, to }) => from <= moment && moment < to);

  turn(isOn: boolean): void {
    const now = Date.now();
    if (isOn === this.#isOnAt(now)) return;
    if (isOn) this.#breaks.at(-1)!.to = now;
    else this.#breaks.push({ from: now, to: Number.POSITIVE_INFINITY });
  }

  /** Somebody looks at what it uses. */
  watch(): void {
    this.#watchedUntil = Date.now() + ATTENTION;
  }

  /** Whether there is something to see, and perhaps somebody who sees it. */
  get isWatched(): boolean {
    const now = Date.now();
    return now < this.#watchedUntil && this.#isOnAt(now);
  }

  /** The kW·h that it has used by then. */
  usedBy(moment: number): number {
    const total = (end: number) => usedBy(this.habit, this.name, Math.min(end, moment));
    return this.#breaks.reduce((used, { from, to }) => used - total(to) + total(from), total(moment));
  }

  /** What is measured at a moment: V, A, kW and kW·h, which agree with each other. */
  at(moment = Date.now()) {
    const voltage = round(voltageAt(moment), 1);
    const perSecond = usedBy(this.habit, this.name, moment + SECOND) - usedBy(this.habit, this.name, moment);
    const power = this.#isOnAt(moment) ? round(perSecond * 3600, 3) : 0;
    return { voltage, current: round((power * 1000) / voltage, 3), power, electricity: round(this.usedBy(moment), 3) };
  }
}
