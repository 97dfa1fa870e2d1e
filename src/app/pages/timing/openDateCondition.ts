import type { Navigator } from "../../navigation/stack";

/** The days and the hours in which something may run; "" and [] stand for no limit. */
export interface DateCondition {
  cron?: string;
  time?: string[];
}

export interface DateConditionEdit {
  dateCondition: DateCondition | undefined;
  saveTimeAction(condition: Required<DateCondition>): void;
}

export const openDateCondition = (navigator: Navigator, edit: DateConditionEdit): void =>
  navigator.push({ name: "DateConditionEditPage", component: "DateConditionEditPage", params: edit });
