import { formatTime, today } from "#app/base/formatDate";
import type { AlarmRule } from "#app/communication/cameras/LeChange";
import { appText } from "#app/translation/appText";
import { WEEKDAYS } from "#app/widgets/inputs/weekdays";

/** In the order of `WEEKDAYS`. */
const DAYS = ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"];
const ONCE = "once";
export const EVERY_DAY = [...DAYS.slice(1), DAYS[0]].join();
const WORKDAYS = DAYS.slice(1, 6).join();

/** Short forms that cameras may use. */
const SHORT_FORMS: Record<string, string> = { everyday: EVERY_DAY, workday: WORKDAYS };
const expandPeriod = (period: string): string => SHORT_FORMS[period] ?? period;

const REPEATS = [
  { title: "执行一次", period: ONCE },
  { title: "每天", period: EVERY_DAY },
  { title: "每个工作日", period: WORKDAYS },
];
export const CUSTOM = "自定义";

/**
 * Returns the choices for the repetition of a rule, with the current one selected. None is selected if all days are in
 * an unusual order.
 */
export function repeatChoices(period: string, isTF1: boolean) {
  const currentRepeat = REPEATS.find((repeat) => repeat.period === expandPeriod(period));
  const selectedTitle = currentRepeat?.title ?? (daysOf(period).length < DAYS.length ? CUSTOM : undefined);
  const choices = REPEATS.filter((repeat) => !isTF1 || repeat.period !== ONCE);
  return [...choices, { title: CUSTOM, period: "" }].map((choice) => ({
    ...choice,
    isSelected: choice.title === selectedTitle,
  }));
}

/** The plan for a camera that has none when its alarm is switched on. */
export const DEFAULT_PLAN: AlarmRule[] = [{ beginTime: "00:00:00", period: EVERY_DAY, endTime: "23:59:00" }];

/** The first rule determines whether the alarm is on. */
export const isAlarmOn = ([first]: readonly AlarmRule[]): boolean => first?.enable === true;

/** Returns the days of a period as indexes in `WEEKDAYS`. */
export const daysOf = (period: string): number[] =>
  [...DAYS.keys()].filter((day) => expandPeriod(period).includes(DAYS[day]!));

export const periodOfDays = (days: readonly number[]): string => days.map((day) => DAYS[day]).join();

const TEXTS: Record<string, string> = {
  [ONCE]: "仅一次",
  everyday: "每天",
  [EVERY_DAY]: "每天",
  workday: "每个工作日",
};

/** Returns "每天", "每周一" or similar, or the names of the days. */
export function periodRepeatText(period: string): string {
  const names = period.split(",").flatMap((name) => WEEKDAYS[DAYS.indexOf(name)] ?? []);
  const text = TEXTS[period] ?? (names.length === 1 ? `每${names[0]}` : undefined);
  return text ? appText(text) : names.map((name) => appText(name)).join(" ");
}

const clockOf = (time: string): string => time.slice(-8);

/** Returns a rule for display and editing, with times but without dates. */
export const withoutDates = (rule: AlarmRule): AlarmRule => ({
  ...rule,
  beginTime: clockOf(rule.beginTime),
  endTime: clockOf(rule.endTime),
});

/**
 * Returns what distinguishes the rules of a plan. A camera may return the short form of a period, and other values of the
 * remaining fields than the app has sent.
 */
export const comparableRules = ({ rules }: { rules: readonly AlarmRule[] }) =>
  rules.map(({ beginTime, endTime, period }) => ({ beginTime, endTime, period: expandPeriod(period) }));

/**
 * Adds the dates to a rule that applies once. It starts at the next occurrence of its start time, and ends at the first
 * end time after that.
 */
function dated({ beginTime, endTime }: AlarmRule, now: Date): Pick<AlarmRule, "beginTime" | "endTime"> {
  const clock = formatTime(now.getHours(), now.getMinutes(), now.getSeconds());
  const on = (days: number) => today(new Date(now.getFullYear(), now.getMonth(), now.getDate() + days));
  const first = clock >= beginTime ? 1 : 0;
  const last = beginTime >= endTime ? first + 1 : first;
  return { beginTime: `${on(first)} ${beginTime}`, endTime: `${on(last)} ${endTime}` };
}

/** Returns the plan in the camera's format. Saving enables all rules. */
export const toCameraPlan = (rules: readonly AlarmRule[], now = new Date()): AlarmRule[] =>
  rules.map((rule) => {
    const { beginTime, endTime, period, timestamp } = rule;
    return { enable: true, endTime, beginTime, period, timestamp, ...(period === ONCE && dated(rule, now)) };
  });
