import { energyUsedBy, METERING_START, type UsageProfileName } from "./energyUse";

const SECOND = 1000;
const MINUTE = 60 * SECOND;

/** How long after the last request a user may still be viewing the readings. */
const VIEWING_MS = 5 * MINUTE;

/** The voltage of the house, which varies slightly. */
const voltageAt = (moment: number): number =>
  222 + 4 * Math.sin(moment / (8 * MINUTE)) + 1.5 * Math.sin(moment / (40 * SECOND));

const round = (value: number, digits: number): number => Number(value.toFixed(digits));

/** The load that is connected to a device or meter and whose energy is measured. */
export class ElectricalLoad {
  /** When the load was off. The first period ends when it was installed. */
  readonly #offPeriods: { from: number; to: number }[];
  #watchedUntil = 0;

  constructor(
    private readonly usageProfile: UsageProfileName,
    private readonly name: string,
    since = METERING_START,
  ) {
    this.#offPeriods = [{ from: 0, to: since }];
  }

  #isOnAt = (moment: number): boolean => !this.#offPeriods.some(({ from, to }) => from <= moment && moment < to);

  setOn(isOn: boolean): void {
    const now = Date.now();
    if (isOn === this.#isOnAt(now)) return;
    if (isOn) this.#offPeriods.at(-1)!.to = now;
    else this.#offPeriods.push({ from: now, to: Number.POSITIVE_INFINITY });
  }

  /** Called when a page requests the readings. */
  markWatched(): void {
    this.#watchedUntil = Date.now() + VIEWING_MS;
  }

  /** Whether the load is on and a user may be viewing its readings. */
  get isWatched(): boolean {
    const now = Date.now();
    return now < this.#watchedUntil && this.#isOnAt(now);
  }

  /** Energy used until this time (kW·h). */
  usedBy(moment: number): number {
    const total = (end: number) => energyUsedBy(this.usageProfile, this.name, Math.min(end, moment));
    return this.#offPeriods.reduce((used, { from, to }) => used - total(to) + total(from), total(moment));
  }

  /** Readings at this time in V, A, kW and kW·h, which match each other. */
  readingsAt(moment = Date.now()) {
    const voltage = round(voltageAt(moment), 1);
    const perSecond =
      energyUsedBy(this.usageProfile, this.name, moment + SECOND) - energyUsedBy(this.usageProfile, this.name, moment);
    const power = this.#isOnAt(moment) ? round(perSecond * 3600, 3) : 0;
    return { voltage, current: round((power * 1000) / voltage, 3), power, electricity: round(this.usedBy(moment), 3) };
  }
}
