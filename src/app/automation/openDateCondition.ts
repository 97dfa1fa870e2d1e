import { opener } from "#app/navigation/opener";
import type { DateCondition } from "./dateCondition";

export interface DateConditionInputs {
  dateCondition: DateCondition | undefined;
  /** Called with both parts, each of which may be empty. */
  saveTimeAction(condition: Required<DateCondition>): void;
}

/** Opens the page on which the user limits something to days and hours. */
export const openDateCondition = opener("DateConditionEditPage");
