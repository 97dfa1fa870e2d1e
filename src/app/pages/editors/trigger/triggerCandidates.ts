import type { ConditionGroup, Conditions } from "#app/automation/conditions";
import { creatObjForDevice, type SceneListItem } from "#app/automation/editorItem";
import { getDisplayDeviceArray, withSelectedActions } from "#app/automation/itemLists";
import { CATEGORIES, type Category } from "#app/catalogue/triggers";
import { AppData } from "#app/model/AppData";
import { findRecord, recordKey } from "#app/model/recordKey";

/** The offered devices by category. Selected ones have their condition, stored under that category. */
type TriggerCandidates = ReadonlyMap<Category, readonly SceneListItem[]>;

export const supportsTriggerCategory = ({ deviceModel }: SceneListItem, category: Category): boolean =>
  deviceModel.attachInfo?.deviceLink.triggerCategory?.includes(category) ?? false;

const keyOf = ({ deviceModel }: SceneListItem): string => recordKey(deviceModel);

/**
 * Returns all devices that can trigger a linkage. Selected ones are included even if they don't support the category
 * any more.
 */
export function triggerCandidates(conditions: Conditions): TriggerCandidates {
  const gatewaysAndStations = [...AppData.gatewayMap.values(), ...AppData.intercomMap.values()];
  const all = [
    ...getDisplayDeviceArray([], "deviceLink"),
    ...gatewaysAndStations.map((device) => creatObjForDevice(device)),
  ];
  return new Map(
    CATEGORIES.map((category) => {
      const selected = conditions.get(category)?.items ?? [];
      const supported = withSelectedActions(
        all.filter((item) => supportsTriggerCategory(item, category)),
        selected,
      );
      const keys = new Set(supported.map(keyOf));
      const unsupported = selected.filter((item) => !keys.has(keyOf(item)) && findRecord(keyOf(item)));
      return [category, [...supported, ...unsupported]];
    }),
  );
}

/** Returns the selected conditions. Categories that had conditions before keep their relationship. */
export function chosenConditions(candidates: TriggerCandidates, before: Conditions, time?: ConditionGroup): Conditions {
  const groups = Array.from(candidates, ([category, items]): [Category, ConditionGroup] => [
    category,
    {
      relationship: before.get(category)?.relationship ?? "or",
      items: items.filter((item) => item.function),
      times: [],
    },
  ]).filter(([, { items }]) => items.length > 0);
  return new Map<Category | "time", ConditionGroup>([
    ...groups,
    ...(time?.times.length ? [["time", time] as const] : []),
  ]);
}
