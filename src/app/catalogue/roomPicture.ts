import { parseRecord } from "#app/base/parseJson";
import type { Id, RoomRecord } from "#app/base/records";
import { Storage } from "#app/model/Storage";
import { RoomSimplePicture } from "#app/picture/RoomSimplePicture";

/** The user's own photos of rooms, by the text of the room's id. */
const PHOTOS = "roomLocalImage";

/** An own photo that this phone doesn't have, and a number too high, show picture 1. */
function builtIn(imageId: Id | undefined): string | undefined {
  const id = Number.parseInt(String(imageId), 10);
  return id === -1 || id >= RoomSimplePicture.length ? RoomSimplePicture[1] : RoomSimplePicture[id];
}

/** Sets the rooms' pictures as soon as the store has answered, then calls `refresh`. */
export function addAttachInfoToRooms(rooms: RoomRecord[], refresh?: () => void): void {
  Storage.get(PHOTOS, (text) => {
    const photos = parseRecord(text);
    for (const room of rooms) room.imageSource = photos?.[String(room.roomId)] ?? builtIn(room.imageId);
    refresh?.();
  });
}

export const addAttachInfoToRoom = (room: RoomRecord, refresh?: () => void): void =>
  addAttachInfoToRooms([room], refresh);

/** Stores what this phone shows for a room with an own photo; without a picture, forgets it. */
export function keepRoomPhoto(roomId: Id, picture?: RoomRecord["imageSource"]): void {
  Storage.update(PHOTOS, (text) => {
    const { [String(roomId)]: _old, ...others } = parseRecord(text) ?? {};
    return JSON.stringify(picture ? { ...others, [String(roomId)]: picture } : others);
  });
}
