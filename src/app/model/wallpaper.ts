import { parseJson, parseRecord } from "#app/base/parseJson";
import type { Id } from "#app/base/records";
import { AppData } from "./AppData";
import { Storage } from "./Storage";

/* What stands behind the home: a built-in picture for each house, or one photo of the user's own for all of them.
   Photos are base64 texts. */

/** The built-in picture of a house that has chosen none. */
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

/** Answers only when the house has chosen one. */
export function readBuiltInWallpaper(answer: (index: unknown) => void): void {
  Storage.get("houseBackgroundImage", (text) => {
    const stored = parseRecord(text)?.[String(AppData.houseId)];
    if (stored !== undefined) answer(stored);
  });
}

export const saveBuiltInWallpaper = (houseId: Id | undefined, index: unknown): void =>
  Storage.update("houseBackgroundImage", (text) => JSON.stringify({ ...parseRecord(text), [String(houseId)]: index }));

/** The photo that is the wallpaper, if one is. */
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

/** The list without the first photo that equals this one. */
export const withoutPhoto = (photos: string[], photo: string): string[] =>
  photos.filter((_, place) => place !== photos.indexOf(photo));

/** `unveiled`: it was the wallpaper. */
export function deletePhoto(photo: string, unveiled: () => void): void {
  Storage.update("PersonImage", (text) => JSON.stringify(withoutPhoto(photosIn(text), photo)));
  readChosenPhoto((chosen) => {
    if (chosen !== photo) return;
    keepChosenPhoto(undefined);
    unveiled();
  });
}
