/** When people moved into the planned houses. The meters there have counted since then. */
export const METERING_START = new Date(2024, 0).getTime();
const HOUR = 3_600_000;

/** Converts digits, one for each hour or month, to shares of their sum. */
function shares(row: string, whole = row): number[] {
  const sum = [...whole].reduce((total, digit) => total + Number(digit), 0);
  return [...row].map((digit) => Number(digit) / sum);
}

/** A usage pattern: kW·h on an average day, and their distribution over months and hours. `dayOff`: other hours. */
const usagePattern = (perDay: number, months: string, hours: string, dayOff = hours) => ({
  months: shares(months).map((share) => share * 12 * perDay),
  hours: shares(hours),
  dayOff: shares(dayOff, hours),
});

const habits = {
  /** A whole household. */
  home: usagePattern(7, "875446996457", "222222354224532236898753", "222222235566765556898754"),
  kitchen: usagePattern(5.2, "665555666556", "111111243112431115897421", "111111123336743226897421"),
  desk: usagePattern(0.9, "665555556556", "111111111111111112478863", "111111111345434445678863"),
  airConditioner: usagePattern(3.4, "862125996127", "444443321112332223578876"),
};
export type UsageProfileName = keyof typeof habits;

/** Returns a factor between 0.75 and 1.25 that is always the same for the same number. */
function varied(number: number): number {
  const far = Math.sin(number * 12.9898) * 43_758.5453;
  return 0.75 + (far - Math.floor(far)) / 2;
}

/** Month, hour and day off of each hour since `METERING_START`. Cached, because dates are slow to calculate. */
const calendar: { month: number; hour: number; isDayOff: boolean }[] = [];

function shownIn(hourIndex: number) {
  const begin = new Date(METERING_START + hourIndex * HOUR);
  return { month: begin.getMonth(), hour: begin.getHours(), isDayOff: begin.getDay() % 6 === 0 };
}

/** Cumulative kW·h at each hour, cached up to the last one that was requested. */
const cumulativeUse = new Map<string, number[]>();

/**
 * Returns the energy (kW·h) that a load would have used since `METERING_START` if it had always been on. All reported
 * energy is the difference of two such values, so hours add up to days and days to months, even when the clocks change.
 */
export function energyUsedBy(name: UsageProfileName, owner: string, moment: number): number {
  const since = Math.max(moment - METERING_START, 0) / HOUR;
  const [hourIndex, part] = [Math.floor(since), since % 1];
  const seed = ((Number.parseInt(owner, 36) || 0) % 9973) * 0.37;
  const key = `${name} ${seed}`;
  const sums = cumulativeUse.get(key) ?? [0];
  cumulativeUse.set(key, sums);
  const { months, hours, dayOff } = habits[name];
  for (let next = sums.length - 1; next <= hourIndex; next++) {
    calendar[next] ??= shownIn(next);
    const { month, hour, isDayOff } = calendar[next];
    const usual = months[month] * (isDayOff ? dayOff : hours)[hour];
    const chance = varied(seed) * varied(seed + Math.floor(next / 24)) * varied(seed + 0.5 + next);
    sums.push(sums[next] + usual * chance);
  }
  // Simulates devices that switch on and off within the hour, so that a user sees the power change.
  const wave = Math.sin(part * 10 * Math.PI) / (50 * Math.PI);
  return sums[hourIndex] + (sums[hourIndex + 1] - sums[hourIndex]) * (part + wave);
}
