import { WEEKDAYS } from "#app/widgets/inputs/weekdays";

/** The days that the last field of a cron text names by number, from Sunday "1" on; as places in `WEEKDAYS`. */
export const daysIn = (text: string): number[] =>
  [...WEEKDAYS.keys()].filter((day) =>
    text
      .split(" ")
      .at(-1)!
      .includes(String(day + 1)),
  );

/** The same the other way round: Monday and Wednesday are "2,4". */
export const daysText = (days: readonly number[]): string =>
  [...days]
    .sort((a, b) => a - b)
    .map((day) => day + 1)
    .join(",");
