import { parseJson, parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { AppData } from "./AppData";
import { Storage } from "./Storage";

/* The background image of the home: a built-in image for each house, or one photo of the user for all houses.
   Photos are base64 strings. */

/** The default built-in image. */
export const DEFAULT_WALLPAPER = 1;

export const photoUrl = (photo: string): string => `data:image/jpeg;base64,${photo}`;

function photoIn(text: string | undefined): string | undefined {
  const photo = parseJson(text);
  return typeof photo === "string" && photo ? photo : undefined;
}

function photosIn(text: string | undefined): string[] {
  const photos = parseJson(text);
  return Array.isArray(photos) ? photos.filter((photo) => typeof photo === "string") : [];
}

/** Calls back only if an image was selected for the house. */
export function readBuiltInWallpaper(callback: (index: unknown) => void): void {
  Storage.get("houseBackgroundImage", (text) => {
    const stored = parseRecord(text)?.[String(AppData.houseId)];
    if (stored !== undefined) callback(stored);
  });
}

export const saveBuiltInWallpaper = (houseId: Id | undefined, index: unknown): void =>
  Storage.update("houseBackgroundImage", (text) => JSON.stringify({ ...parseRecord(text), [String(houseId)]: index }));

/** Reads the photo that is the wallpaper, `undefined` if a built-in image is. */
export const readSelectedPhoto = (callback: (photo: string | undefined) => void): void =>
  Storage.get("ChoosePersonImage", (text) => callback(photoIn(text)));

export function saveSelectedPhoto(photo: string | undefined): void {
  if (photo === undefined) Storage.delete("ChoosePersonImage");
  else Storage.save("ChoosePersonImage", JSON.stringify(photo));
}

export const readPhotos = (callback: (photos: string[]) => void): void =>
  Storage.get("PersonImage", (text) => callback(photosIn(text)));

export const addPhoto = (photo: string, onSaved: () => void): void =>
  Storage.update("PersonImage", (text) => JSON.stringify([...photosIn(text), photo]), onSaved);

/** Returns the list without the first photo that equals this one. */
export const withoutPhoto = (photos: string[], photo: string): string[] =>
  photos.filter((_, index) => index !== photos.indexOf(photo));

/** Deletes a photo. If it was the wallpaper, the built-in image replaces it. */
export function deletePhoto(photo: string, onWallpaperDeleted: () => void): void {
  Storage.update("PersonImage", (text) => JSON.stringify(withoutPhoto(photosIn(text), photo)));
  readSelectedPhoto((selected) => {
    if (selected !== photo) return;
    saveSelectedPhoto(undefined);
    onWallpaperDeleted();
  });
}
