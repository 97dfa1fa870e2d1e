import { parseRecord } from "#app/base/parseJson";
import type { Fields, Id, RoomRecord } from "#app/base/records";
import { Storage } from "#app/model/Storage";
import { RoomSimplePicture } from "#app/picture/RoomSimplePicture";

/** Storage key for the user's own photos of rooms, by room id. */
const PHOTOS = "roomLocalImage";

/** Returns the built-in icon. Icon 1 replaces unknown numbers, and photos (-1) that are stored on another phone. */
function builtIn(imageId: Id | undefined): string | undefined {
  const id = Number.parseInt(String(imageId), 10);
  return id === -1 || id >= RoomSimplePicture.length ? RoomSimplePicture[1] : RoomSimplePicture[id];
}

/** The photos as last read from the storage. */
let stored: { text?: string; photos: Fields } = { photos: {} };

/** Sets the images of the rooms. If the storage contains other photos than before, sets them again and calls `refresh`. */
export function addAttachInfoToRooms(rooms: RoomRecord[], refresh?: () => void): void {
  const { text: before } = stored;
  const setPictures = () => {
    for (const room of rooms) room.imageSource = stored.photos[String(room.roomId)] ?? builtIn(room.imageId);
  };
  setPictures();
  Storage.get(PHOTOS, (text) => {
    if (text === before) return;
    stored = { text, photos: parseRecord(text) ?? {} };
    setPictures();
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
