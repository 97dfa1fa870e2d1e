import type { Conditions, Relationship } from "#app/automation/conditions";
import { opener } from "#app/navigation/opener";

export interface TriggerChoiceInputs {
  /** Whether one condition is enough, or all must be met. Shown in the title. */
  relationship: Relationship;
  showTriggerCategoryMap: Conditions;
  /** Called with all conditions when the user saves. */
  saveAction(conditions: Conditions): void;
}

/** Opens the page on which the user selects the conditions of a linkage. */
export const openTriggerChoice = opener("DLTriggerSelectPage");
