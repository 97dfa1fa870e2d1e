import type { Id, RoomRecord } from "#app/base/records";
import { addAttachInfoToRoom, keepRoomPhoto } from "#app/catalogue/roomPicture";
import { addRoom, updateRoom } from "#app/communication/requests/RoomRequests";
import type { Fail } from "#app/communication/rest/Fetch";
import { AppData } from "#app/model/AppData";
import { RoomSimplePicture, roomIcon } from "#app/picture/RoomSimplePicture";
import { appText } from "#app/translation/appText";
import { getBytes } from "#app/widgets/inputs/getBytes";
import { hasEmoji } from "#app/widgets/inputs/hasEmoji";
import { nameLimits } from "#app/widgets/inputs/nameLimits";

/** The `imageId` of a room with the user's own photo, which only the phone that took it can show. */
export const OWN_PHOTO_ID = -1;

/** The values in the room editor. */
export interface RoomDraft {
  roomName: string;
  imageId: number;
  photo?: RoomRecord["imageSource"];
}

export function roomNameError(name: string): string | undefined {
  if (!name) return appText("请输入房间名称");
  if (hasEmoji(name)) return appText("名称不能包含Emoji表情");
  return getBytes(name) > nameLimits.room ? appText("房间名称过长") : undefined;
}

export const roomImageOf = ({ imageId, photo }: RoomDraft): NonNullable<RoomRecord["imageSource"]> =>
  photo ?? roomIcon(imageId) ?? RoomSimplePicture[1]!;

/** Updates the room photo, which is stored only on this phone. All other changes arrive as a notice. */
function storePhoto(roomId: Id, draft: RoomDraft): void {
  keepRoomPhoto(roomId, draft.imageId === OWN_PHOTO_ID ? roomImageOf(draft) : undefined);
  const room = AppData.roomMap.get(String(roomId));
  if (room) addAttachInfoToRoom(room);
}

/** The saved room. Its id is missing only if the cloud hasn't returned it. */
export interface SavedRoom {
  roomId?: Id | undefined;
}

/** Saves a room. Adds a new one if `existingId` is `undefined`. */
export function saveRoom(
  draft: RoomDraft,
  existingId: Id | undefined,
  ok: (saved: SavedRoom) => void,
  fail: Fail,
): void {
  const { roomName, imageId } = draft;
  const done = (roomId: Id | undefined) => {
    if (roomId !== undefined) storePhoto(roomId, draft);
    ok({ roomId });
  };
  if (existingId !== undefined) updateRoom({ roomId: existingId, imageId, roomName }, () => done(existingId), fail);
  else addRoom({ roomName, houseId: AppData.houseId, imageId }, ({ data }) => done(data.roomId), fail);
}
