import { ChoiceRow } from "#app/automation/ChoiceRow";
import type { SceneListItem } from "#app/automation/editorItem";
import type { Category } from "#app/catalogue/triggers";
import { roomNameOf } from "#app/model/roomName";
import { stateOf } from "#app/model/stateInfo";
import { CONDITION_UNITS } from "./measured";

/** Returns the current reading of a sensor with its unit, or "" if it is unknown or 0. */
function reading({ deviceModel }: SceneListItem, category: Category): string {
  const field = deviceModel.attachInfo?.deviceLink.keyword?.[category]?.[0];
  const value = CONDITION_UNITS[category] && field && stateOf(deviceModel).function[field];
  return Number(value) ? `${value}${CONDITION_UNITS[category]}` : "";
}

interface TriggerRowProps {
  item: SceneListItem;
  category: Category;
  tap(): void;
  remove(): void;
}

/** A device that can trigger a linkage, with its current reading. */
export const TriggerRow = ({ item, category, ...acts }: TriggerRowProps) => (
  <ChoiceRow {...acts} item={item} room={roomNameOf(item)} value={reading(item, category)} />
);
