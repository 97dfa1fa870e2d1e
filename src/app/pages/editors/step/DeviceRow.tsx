import { memo } from "react";
import { ChoiceRow } from "#app/automation/ChoiceRow";
import { actionLabel, itemRoomText, type SceneListItem } from "#app/automation/editorItem";

/** What can be done to a device of a step. */
export interface DeviceRowHandlers {
  open(item: SceneListItem): void;
  drop(item: SceneListItem): void;
}

/** Of a long list only the changed row is painted. */
export const DeviceRow = memo(({ item, hand }: { item: SceneListItem; hand: DeviceRowHandlers }) => (
  <ChoiceRow
    item={item}
    room={itemRoomText(item)}
    value={actionLabel(item)?.message}
    tap={() => hand.open(item)}
    remove={() => hand.drop(item)}
  />
));
