import { useEffect, useState } from "react";
import { emit } from "#app/base/events";
import type { Id } from "#app/base/records";
import {
  addPhoto,
  DEFAULT_WALLPAPER,
  deletePhoto,
  readBuiltInWallpaper,
  readPhotos,
  readSelectedPhoto,
  saveBuiltInWallpaper,
  saveSelectedPhoto,
  withoutPhoto,
} from "#app/model/wallpaper";

/**
 * State of the wallpaper selection. Photos are added and deleted immediately, and a new one becomes the wallpaper.
 * Other selections are saved with the house.
 */
export function useWallpaperChoice() {
  const [builtIn, setBuiltIn] = useState<unknown>();
  const index = builtIn ?? DEFAULT_WALLPAPER;
  const [photos, setPhotos] = useState<string[]>([]);
  /**
   * "" if no photo is selected; `undefined` until the stored selection was read or the user has selected a wallpaper.
   */
  const [photo, setPhoto] = useState<string>();
  const [storedIndex, setStoredIndex] = useState<unknown>(DEFAULT_WALLPAPER);
  const [storedPhoto, setStoredPhoto] = useState("");
  useEffect(() => {
    readBuiltInWallpaper((stored) => {
      setStoredIndex(stored);
      setBuiltIn((selected: unknown) => selected ?? stored);
    });
    readPhotos(setPhotos);
    readSelectedPhoto((stored = "") => {
      setStoredPhoto(stored);
      setPhoto((selected) => selected ?? stored);
    });
  }, []);
  return {
    index,
    photos,
    photo,
    /** Whether the selected wallpaper isn't the stored one. A photo hides the built-in picture. */
    isChanged: (photo || index) !== (storedPhoto || storedIndex),
    chooseBuiltIn(newIndex: number) {
      setBuiltIn(newIndex);
      setPhoto("");
    },
    choosePhoto: setPhoto,
    add(added: string) {
      addPhoto(added, () => {
        saveSelectedPhoto(added);
        setStoredPhoto(added);
        setPhotos((previous) => [...previous, added]);
        setPhoto(added);
        emit("changeBackgroundImage", index);
      });
    },
    remove(deleted: string) {
      deletePhoto(deleted, () => emit("deletePersonBackgroundImage", index));
      setPhotos((previous) => withoutPhoto(previous, deleted));
      if (storedPhoto === deleted) setStoredPhoto("");
      // If the deleted photo was selected but not saved, the wallpaper in use is selected again.
      if (photo === deleted) readSelectedPhoto((wallpaper = "") => setPhoto(wallpaper === deleted ? "" : wallpaper));
    },
    keepPhoto() {
      if (photo !== undefined) saveSelectedPhoto(photo || undefined);
    },
    /** Called after the house was saved. Saves the selection and updates the background. */
    save(houseId: Id | undefined) {
      if (photo === undefined) return;
      saveBuiltInWallpaper(houseId, index);
      emit("changeBackgroundImage", index);
    },
  };
}
