import { parseJson, parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { AppData } from "./AppData";
import { Storage } from "./Storage";

/* The background image of the home: a built-in image for each house, or one photo of the user for all houses.
   Photos are base64 strings. */

/** The default built-in image. */
export const USUAL_WALLPAPER = 1;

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
export function readBuiltInWallpaper(answer: (index: unknown) => void): void {
  Storage.get("houseBackgroundImage", (text) => {
    const stored = parseRecord(text)?.[String(AppData.houseId)];
    if (stored !== undefined) answer(stored);
  });
}

export const saveBuiltInWallpaper = (houseId: Id | undefined, index: unknown): void =>
  Storage.update("houseBackgroundImage", (text) => JSON.stringify({ ...parseRecord(text), [String(houseId)]: index }));

/** Reads the photo that is the wallpaper, `undefined` if a built-in image is. */
export const readChosenPhoto = (answer: (photo: string | undefined) => void): void =>
  Storage.get("ChoosePersonImage", (text) => answer(photoIn(text)));

export function keepChosenPhoto(photo: string | undefined): void {
  if (photo === undefined) Storage.delete("ChoosePersonImage");
  else Storage.save("ChoosePersonImage", JSON.stringify(photo));
}

export const readPhotos = (answer: (photos: string[]) => void): void =>
  Storage.get("PersonImage", (text) => answer(photosIn(text)));

export const addPhoto = (photo: string, kept: () => void): void =>
  Storage.update("PersonImage", (text) => JSON.stringify([...photosIn(text), photo]), kept);

/** Returns the list without the first photo that equals this one. */
export const withoutPhoto = (photos: string[], photo: string): string[] =>
  photos.filter((_, place) => place !== photos.indexOf(photo));

/** Calls `unveiled` if the photo was the wallpaper: then the built-in image is shown again. */
export function deletePhoto(photo: string, unveiled: () => void): void {
  Storage.update("PersonImage", (text) => JSON.stringify(withoutPhoto(photosIn(text), photo)));
  readChosenPhoto((chosen) => {
    if (chosen !== photo) return;
    keepChosenPhoto(undefined);
    unveiled();
  });
}
