/** When people moved into the planned houses: what measures energy there has counted since. */
export const METERING_START = new Date(2024, 0).getTime();
const HOUR = 3_600_000;

/** Rows of digits tell how much falls on each hour or month; each becomes its share of the whole row. */
function shares(row: string, whole = row): number[] {
  const sum = [...whole].reduce((total, digit) => total + Number(digit), 0);
  return [...row].map((digit) => Number(digit) / sum);
}

/** What uses so many kW·h on an average day, by the month and the hour; on days off by other hours, where it does. */
const habit = (perDay: number, months: string, hours: string, dayOff = hours) => ({
  months: shares(months).map((share) => share * 12 * perDay),
  hours: shares(hours),
  dayOff: shares(dayOff, hours),
});

const habits = {
  /** All that a family has. */
  home: habit(7, "875446996457", "222222354224532236898753", "222222235566765556898754"),
  kitchen: habit(5.2, "665555666556", "111111243112431115897421", "111111123336743226897421"),
  desk: habit(0.9, "665555556556", "111111111111111112478863", "111111111345434445678863"),
  airConditioner: habit(3.4, "862125996127", "444443321112332223578876"),
};
export type HabitName = keyof typeof habits;

/** By chance up to a quarter more or less, but always the same for the same number. */
function varied(number: number): number {
  const far = Math.sin(number * 12.9898) * 43_758.5453;
  return 0.75 + (far - Math.floor(far)) / 2;
}

/** What clock and calendar show in each hour since the first: to ask for it takes longer than all the rest. */
const calendar: { month: number; hour: number; isDayOff: boolean }[] = [];

function shownIn(place: number) {
  const begin = new Date(METERING_START + place * HOUR);
  return { month: begin.getMonth(), hour: begin.getHours(), isDayOff: begin.getDay() % 6 === 0 };
}

/** The kW·h of each hour, summed up, as far as anybody has asked. */
const known = new Map<string, number[]>();

/**
 * The kW·h that something has used by then since the house was moved into, had it always been on. All that is told of
 * energy is the difference of two of these: so hours add up to days and days to months, whatever the clock does.
 */
export function usedBy(name: HabitName, owner: string, moment: number): number {
  const since = Math.max(moment - METERING_START, 0) / HOUR;
  const [place, part] = [Math.floor(since), since % 1];
  const own = ((Number.parseInt(owner, 36) || 0) % 9973) * 0.37;
  const key = `${name} ${own}`;
  const sums = known.get(key) ?? [0];
  known.set(key, sums);
  const { months, hours, dayOff } = habits[name];
  for (let next = sums.length - 1; next <= place; next++) {
    calendar[next] ??= shownIn(next);
    const { month, hour, isDayOff } = calendar[next];
    const usual = months[month] * (isDayOff ? dayOff : hours)[hour];
    const chance = varied(own) * varied(own + Math.floor(next / 24)) * varied(own + 0.5 + next);
    sums.push(sums[next] + usual * chance);
  }
  // Within the hour things switch on and off: the power is to move while one looks.
  const wave = Math.sin(part * 10 * Math.PI) / (50 * Math.PI);
  return sums[place] + (sums[place + 1] - sums[place]) * (part + wave);
}
