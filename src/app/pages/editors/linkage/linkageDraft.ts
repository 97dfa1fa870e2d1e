import {
  type ConditionGroup,
  type Conditions,
  deviceLinkDataHandle,
  getTriggerCategory,
  getTriggerListV2,
  type StoredConditions,
} from "#app/automation/conditions";
import { type DateCondition, withoutEmptyLimits } from "#app/automation/dateCondition";
import { existsInHome } from "#app/automation/editorItem";
import { actionListOf, type Step, stepsOf } from "#app/automation/steps";
import type { Fields, SceneRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";

/** A linkage in the format of its editor. */
export interface LinkageDraft {
  alias: string;
  /** 1: it can also be run manually. */
  mode: 0 | 1;
  dateCondition: DateCondition;
  relationship: StoredConditions["relationship"];
  conditions: Conditions;
  steps: readonly Step[];
}

/**
 * Converts a linkage for its editor. If omitted, returns an empty draft. Also converts the model's record if it has the
 * old format.
 */
export function toLinkageDraft(linkage?: SceneRecord): LinkageDraft {
  if (linkage && !linkage.triggerListV2) deviceLinkDataHandle(linkage);
  const { alias, mode, dateCondition, triggerListV2, actionList } = linkage ?? {};
  const relationship = triggerListV2?.["relationship"];
  return {
    alias: alias ?? "",
    mode: sameId(mode, 1) ? 1 : 0,
    dateCondition: dateCondition ?? {},
    relationship: relationship === "or" || relationship === "and" ? relationship : "null",
    conditions: getTriggerCategory(triggerListV2),
    steps: stepsOf(actionList),
  };
}

/** Returns the conditions with these timers instead of the old ones. */
export function withTimes(conditions: Conditions, times: ConditionGroup["times"]): Conditions {
  const next = new Map(conditions);
  if (times.length > 0) next.set("time", { relationship: "or", items: [], times });
  else next.delete("time");
  return next;
}

/** Returns the draft without the conditions of devices that were deleted since it was opened. */
export const withoutDeletedConditions = (draft: LinkageDraft): LinkageDraft => ({
  ...draft,
  conditions: new Map(
    Array.from(draft.conditions, ([category, group]) => [
      category,
      { ...group, items: group.items.filter(existsInHome) },
    ]),
  ),
});

/** Returns the request body, which always contains the complete linkage. */
export function linkageBody(draft: LinkageDraft, stored?: SceneRecord): Fields {
  const { alias, mode, relationship, conditions, steps } = draft;
  const dateCondition = withoutEmptyLimits(draft.dateCondition);
  return {
    ...(stored && { sceneId: stored.sceneId }),
    houseId: AppData.houseId,
    alias,
    flag: 1,
    state: stored?.state ?? "enable",
    triggerListV2: getTriggerListV2(conditions, relationship),
    actionList: actionListOf(steps),
    sendType: stored?.sendType ?? 0,
    type: "0",
    mode,
    ...(Object.keys(dateCondition).length > 0 && { dateCondition }),
  };
}
