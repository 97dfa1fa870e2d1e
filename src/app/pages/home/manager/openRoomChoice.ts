import type { Id } from "#app/base/records";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

export interface RoomChoiceInputs {
  /** The initially selected room. */
  roomId?: Id;
  /** The page moves the device itself. Otherwise it only passes the tapped room to `changeRoomIdAction`. */
  isShowSave?: boolean;
  deviceKey?: string;
  /** Record of the device, which shows whether it is a meter. */
  data?: EditedRecord;
  changeRoomIdAction?(roomId: Id): void;
}

/** Opens the page to select the room of a device. */
export const openRoomChoice = (navigator: Navigator, choice: RoomChoiceInputs): void =>
  navigator.push({ name: appText("房间列表"), component: "ChangeRoomPage", params: choice });
