import type { Conditions, Relationship } from "#app/automation/conditions";
import { opener } from "#app/navigation/opener";

export interface TriggerChoice {
  /** Whether any of the conditions is enough: it is said in the title. */
  relationship: Relationship;
  showTriggerCategoryMap: Conditions;
  /** Gets all conditions once the user has saved them. */
  saveAction(conditions: Conditions): void;
}

/** Lets the user choose what starts a linkage. */
export const openTriggerChoice = opener("DLTriggerSelectPage");
