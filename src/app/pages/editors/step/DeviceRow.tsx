import { memo } from "react";
import { ChoiceRow } from "#app/automation/ChoiceRow";
import { actionLabel, itemRoomText, type SceneListItem } from "#app/automation/editorItem";

/** Event handlers for a device of a step. */
export interface DeviceRowHandlers {
  open(item: SceneListItem): void;
  drop(item: SceneListItem): void;
}

/** Memoized: a change in a long list renders only its own row. */
export const DeviceRow = memo(({ item, handlers }: { item: SceneListItem; handlers: DeviceRowHandlers }) => (
  <ChoiceRow
    item={item}
    room={itemRoomText(item)}
    value={actionLabel(item)?.message}
    tap={() => handlers.open(item)}
    remove={() => handlers.drop(item)}
  />
));
