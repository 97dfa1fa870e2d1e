import { ChoiceRow } from "../../automation/ChoiceRow";
import type { Category } from "../../automation/conditions";
import type { SceneListItem } from "../../automation/editorItem";
import { roomNameOf } from "../../model/roomName";
import { stateOf } from "../../model/stateInfo";
import { UNITS } from "./measured";

/** What a sensor measures now; nothing where it tells nothing, or zero. */
function reading({ deviceModel }: SceneListItem, category: Category): string {
  const field = deviceModel.attachInfo?.deviceLink.keyword?.[category]?.[0];
  const value = UNITS[category] && field && stateOf(deviceModel).function[field];
  return Number(value) ? `${value}${UNITS[category]}` : "";
}

interface TriggerRowProps {
  item: SceneListItem;
  category: Category;
  tap(): void;
  remove(): void;
}

/** A device that can start a linkage, with what it measures. */
export const TriggerRow = ({ item, category, ...acts }: TriggerRowProps) => (
  <ChoiceRow {...acts} item={item} room={roomNameOf(item)} value={reading(item, category)} />
);
