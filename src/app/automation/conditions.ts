import { groupBy } from "#app/base/groupBy";
import { recordsIn } from "#app/base/parseJson";
import type { Fields, SceneRecord, SunTrigger, TimingTrigger } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Category } from "#app/catalogue/triggers";
import type { SceneListItem } from "./editorItem";
import { commandOf, newSceneDeviceLinkDecode } from "./SceneFormatUtil";

/**
 * Categories whose conditions are events: pressed buttons, users of locks, and cards at indoor stations. All other
 * categories contain states.
 */
const STATELESS: readonly string[] = ["touch", "unknow"] satisfies Category[];

/** Whether one condition is enough, or all must be met. */
export type Relationship = "or" | "and";

/** The conditions of one category while a linkage is edited. */
export interface ConditionGroup {
  relationship: Relationship;
  /** Devices with their condition, which is stored under this category. Empty for "time". */
  items: SceneListItem[];
  /** Only for "time". */
  times: (TimingTrigger | SunTrigger)[];
}

/** Condition groups by category, in the order in which they are stored. Immutable: a change creates a new map. */
export type Conditions = ReadonlyMap<Category | "time", ConditionGroup>;

/** The conditions of a linkage as they are stored. */
export interface StoredConditions {
  /** "null" until the user selects one. */
  relationship: Relationship | "null";
  expression: Fields[];
}

const relationshipOf = (stored: unknown): Relationship => (stored === "and" ? "and" : "or");

/** Converts stored conditions for the editor. Skips those of deleted devices. */
export const getTriggerCategory = (stored: Fields | undefined): Conditions =>
  new Map(
    recordsIn(stored?.["expression"]).map(({ category, relationship, expression }) => [
      category,
      {
        relationship: relationshipOf(relationship),
        items: category === "time" ? [] : newSceneDeviceLinkDecode(expression, category),
        times: category === "time" ? (recordsIn(expression) as unknown as ConditionGroup["times"]) : [],
      },
    ]),
  );

function storedCondition(category: Category, { deviceKey, deviceModel, function: conditions }: SceneListItem): Fields {
  const { user_no_list, ...condition } = commandOf({ function: conditions?.[category] });
  const { keyword, charType } = deviceModel.attachInfo?.deviceLink ?? {};
  const compared = category !== "people" && {
    ...(keyword?.[category] && { keyword: keyword[category] }),
    ...(charType?.[category] && { charType: charType[category] }),
  };
  return {
    deviceKey,
    // Older linkages contain the users of a lock under this name.
    function: user_no_list ? { enum: user_no_list } : condition,
    type: STATELESS.includes(category) ? "stateless" : "device",
    ...compared,
  };
}

/** Converts conditions to the stored format, without empty categories. */
export const getTriggerListV2 = (conditions: Conditions, relationship: StoredConditions["relationship"]) => ({
  relationship,
  expression: Array.from(conditions, ([category, { relationship, items, times }]) => ({
    relationship,
    category,
    expression: category === "time" ? times : items.map((item) => storedCondition(category, item)),
  })).filter(({ expression }) => expression.length > 0),
});

function oldCategory({ type, function: condition }: Fields): string {
  if (type === "timing") return "time";
  return type === "device" && "people" in (condition ?? {}) ? "people" : "unknow";
}

/**
 * Converts the conditions of a linkage from the old format to the new one, in the record itself. The cloud gets them
 * with the next save.
 */
export function deviceLinkDataHandle(linkage: SceneRecord): void {
  const relationship = sameId(linkage.type, 1) ? "and" : "or";
  const groups = groupBy(recordsIn(linkage.triggerList), oldCategory);
  linkage.triggerListV2 = {
    relationship: groups.size > 0 ? relationship : "null",
    expression: Array.from(groups, ([category, expression]) => ({ relationship, category, expression })),
  };
  delete linkage.triggerList;
}
