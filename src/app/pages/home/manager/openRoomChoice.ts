import type { Id } from "#app/base/records";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

export interface RoomChoice {
  /** The room marked at first. */
  roomId?: Id;
  /** Moves the device itself; else the page only hands back what was tapped. */
  isShowSave?: boolean;
  deviceKey?: string;
  /** The device's record, by which a meter is known. */
  data?: EditedRecord;
  changeRoomIdAction?(roomId: Id): void;
}

/** Asks for the room of a device. */
export const openRoomChoice = (navigator: Navigator, choice: RoomChoice): void =>
  navigator.push({ name: appText("房间列表"), component: "ChangeRoomPage", params: choice });
