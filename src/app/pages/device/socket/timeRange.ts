import { appText, textInContext } from "#app/translation/appText";

const DAY = 86_400_000;

/** Start and end, each "YYYY-MM-DD HH:MM". */
export type TimeRange = readonly [start: string, end: string];

interface Period {
  name: string;
  /** Describes what a point of the curve represents. */
  note: string;
  /** Number of wheels for a time: year, month, day, hour. */
  wheels: number;
  /** Default and maximum length of a curve (ms). */
  defaultLength: number;
  longest: number;
  /** The maximum length as text. */
  span: string;
}

/** By the `typeCode` of the views. */
export const PERIODS = {
  1: {
    name: textInContext("period", "时"),
    note: appText("注：曲线各个点代表每小时"),
    wheels: 4,
    defaultLength: DAY,
    longest: DAY,
    span: `24${appText("小时")}`,
  },
  2: {
    name: textInContext("period", "日"),
    note: appText("注：曲线各个点代表每天"),
    wheels: 3,
    defaultLength: 30 * DAY,
    longest: 31 * DAY,
    span: `1${appText("个")}${textInContext("span", "月")}`,
  },
  3: {
    name: textInContext("period", "月"),
    note: appText("注：曲线各个点代表每月"),
    wheels: 2,
    defaultLength: 365 * DAY,
    longest: 366 * DAY,
    span: `1${textInContext("span", "年")}`,
  },
} satisfies Record<number, Period>;

export type PeriodCode = keyof typeof PERIODS;

// Local time as if it were UTC: so every day has 24 hours, also when the clock changes.
const now = (): number => Date.now() - new Date().getTimezoneOffset() * 60_000;
const textAt = (time: number): string => new Date(time).toISOString().slice(0, 16).replace("T", " ");
const timeAt = (text: string): number => Date.parse(`${text.replace(" ", "T")}Z`);

/** Returns the values of a period's wheels for a time. */
export const wheelValuesOf = (text: string, { wheels }: Period): string[] => text.split(/[- :]/).slice(0, wheels);
/** Returns the time at which the selected hour, day or month starts. */
export const periodStart = ([year, month, day = "01", hour = "00"]: readonly string[]): string =>
  `${year}-${month}-${day} ${hour}:00`;

/** Returns the range that a curve shows first. */
export function defaultRange(period: Period): TimeRange {
  const end = now();
  const beginAt = (time: number) => periodStart(wheelValuesOf(textAt(time), period));
  return [beginAt(end - period.defaultLength), beginAt(end)];
}

/** Returns why a range can't be shown, `undefined` if it can. */
export function rangeError({ longest, span }: Period, [start, end]: TimeRange): string | undefined {
  const latest = textAt(now());
  if (start > latest) return appText("开始时间不得大于当前时间");
  if (end > latest) return appText("结束时间不得大于当前时间");
  if (start > end) return appText("开始时间不得大于结束时间");
  return timeAt(end) - timeAt(start) > longest ? appText("开始与结束时间间隔不得超过") + span : undefined;
}
