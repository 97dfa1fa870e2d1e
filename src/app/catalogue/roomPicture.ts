import { parseRecord } from "#app/base/parseJson";
import type { Id, RoomRecord } from "#app/base/records";
import { Storage } from "#app/model/Storage";
import { RoomSimplePicture } from "#app/picture/RoomSimplePicture";

/** Storage key for the user's own photos of rooms, by room id. */
const PHOTOS = "roomLocalImage";

/** Returns the built-in icon. Icon 1 replaces unknown numbers, and photos (-1) that are stored on another phone. */
function builtIn(imageId: Id | undefined): string | undefined {
  const id = Number.parseInt(String(imageId), 10);
  return id === -1 || id >= RoomSimplePicture.length ? RoomSimplePicture[1] : RoomSimplePicture[id];
}

/** Sets the images of the rooms after reading the stored photos, then calls `refresh`. */
export function addAttachInfoToRooms(rooms: RoomRecord[], refresh?: () => void): void {
  Storage.get(PHOTOS, (text) => {
    const photos = parseRecord(text);
    for (const room of rooms) room.imageSource = photos?.[String(room.roomId)] ?? builtIn(room.imageId);
    refresh?.();
  });
}

export const addAttachInfoToRoom = (room: RoomRecord, refresh?: () => void): void =>
  addAttachInfoToRooms([room], refresh);

/** Stores this phone's photo for a room. Without `picture`, deletes it. */
export function keepRoomPhoto(roomId: Id, picture?: RoomRecord["imageSource"]): void {
  Storage.update(PHOTOS, (text) => {
    const { [String(roomId)]: _old, ...others } = parseRecord(text) ?? {};
    return JSON.stringify(picture ? { ...others, [String(roomId)]: picture } : others);
  });
}
