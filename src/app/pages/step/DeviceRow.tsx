import { memo } from "react";
import { ChoiceRow } from "../../automation/ChoiceRow";
import { actionLabel, type SceneListItem } from "../../automation/editorItem";
import { AppData } from "../../model/AppData";
import { appText } from "../../translation/appText";

/** What can be done to a device of a step. */
export interface DeviceHand {
  open(item: SceneListItem): void;
  drop(item: SceneListItem): void;
}

const roomOf = ({ roomId }: SceneListItem): string | undefined =>
  roomId == null ? appText("网关") : AppData.roomMap.get(String(roomId))?.roomName;

/** Of a long list only the changed row is painted. */
export const DeviceRow = memo(({ item, hand }: { item: SceneListItem; hand: DeviceHand }) => (
  <ChoiceRow
    item={item}
    room={roomOf(item)}
    value={actionLabel(item)?.message}
    tap={() => hand.open(item)}
    remove={() => hand.drop(item)}
  />
));
