import { WEEKDAYS } from "#app/widgets/inputs/weekdays";

/**
 * Returns the days in the last field of a cron string, as indexes of `WEEKDAYS`. The field numbers them from Sunday,
 * "1".
 */
export const daysIn = (text: string): number[] =>
  [...WEEKDAYS.keys()].filter((day) =>
    text
      .split(" ")
      .at(-1)!
      .includes(String(day + 1)),
  );

/** Converts indexes of `WEEKDAYS` to this field of a cron string: Monday and Wednesday are "2,4". */
export const toCronDays = (days: readonly number[]): string =>
  [...days]
    .sort((a, b) => a - b)
    .map((day) => day + 1)
    .join(",");
