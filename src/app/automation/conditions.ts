import { groupBy } from "#app/base/groupBy";
import { recordsIn } from "#app/base/parseJson";
import type { Fields, SceneRecord, SunTrigger, TimingTrigger } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { SceneListItem } from "./editorItem";
import { commandOf, newSceneDeviceLinkDecode } from "./SceneFormatUtil";

/** What kinds of devices start linkages with, in the order in which people see them. */
export const CATEGORIES = ["people", "light", "temperature", "humidness", "touch", "unknow"] as const;
export type Category = (typeof CATEGORIES)[number];

/** Keys, users and cards only happen; the others last. */
const STATELESS: readonly string[] = ["touch", "unknow"] satisfies Category[];

/** Any of them is enough, or all have to hold. */
export type Relationship = "or" | "and";

/** The conditions of one category while a linkage is edited. */
export interface ConditionGroup {
  relationship: Relationship;
  /** Devices, each with its condition under this category. Empty under "time". */
  items: SceneListItem[];
  /** Only under "time". */
  times: (TimingTrigger | SunTrigger)[];
}

/** By category, in the order in which they are stored. A change makes a new map. */
export type Conditions = ReadonlyMap<Category | "time", ConditionGroup>;

/** The conditions of a linkage as they are stored. */
export interface StoredConditions {
  /** "null" until it is chosen. */
  relationship: Relationship | "null";
  expression: Fields[];
}

const relationshipOf = (stored: unknown): Relationship => (stored === "and" ? "and" : "or");

/** Stored conditions as the editor has them. Those of devices that are gone are left out. */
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
    // Locks were once told their users so.
    function: user_no_list ? { enum: user_no_list } : condition,
    type: STATELESS.includes(category) ? "stateless" : "device",
    ...compared,
  };
}

/** The conditions as they are stored; empty categories are gone. */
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

/** Gives a linkage that was saved in the old form its conditions in the new one. The cloud gets them with the next save. */
export function deviceLinkDataHandle(linkage: SceneRecord): void {
  const relationship = sameId(linkage.type, 1) ? "and" : "or";
  const groups = groupBy(recordsIn(linkage.triggerList), oldCategory);
  linkage.triggerListV2 = {
    relationship: groups.size > 0 ? relationship : "null",
    expression: Array.from(groups, ([category, expression]) => ({ relationship, category, expression })),
  };
  delete linkage.triggerList;
}
