import { opener } from "#app/navigation/opener";
import type { DateCondition } from "./dateCondition";

export interface DateConditionEdit {
  dateCondition: DateCondition | undefined;
  /** Gets both parts, of which each may be empty. */
  saveTimeAction(condition: Required<DateCondition>): void;
}

/** Lets the user limit something to days and hours. */
export const openDateCondition = opener("DateConditionEditPage");
