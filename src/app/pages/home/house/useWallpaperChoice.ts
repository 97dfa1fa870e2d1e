import { useEffect, useState } from "react";
import { emit } from "#app/base/events";
import type { Id } from "#app/base/records";
import {
  addPhoto,
  deletePhoto,
  keepChosenPhoto,
  readBuiltInWallpaper,
  readChosenPhoto,
  readPhotos,
  saveBuiltInWallpaper,
  USUAL_WALLPAPER,
  withoutPhoto,
} from "#app/model/wallpaper";

/** The wallpaper that is being chosen. Photos come and go at once, the choice counts when it is kept. */
export function useWallpaperChoice() {
  const [builtIn, setBuiltIn] = useState<unknown>();
  const index = builtIn ?? USUAL_WALLPAPER;
  const [photos, setPhotos] = useState<string[]>([]);
  /** "" for none; absent until the phone has told of the wallpaper in use, or another one was chosen. */
  const [photo, setPhoto] = useState<string>();
  const [storedIndex, setStoredIndex] = useState<unknown>(USUAL_WALLPAPER);
  const [storedPhoto, setStoredPhoto] = useState("");
  useEffect(() => {
    readBuiltInWallpaper((kept) => {
      setStoredIndex(kept);
      setBuiltIn((chosen: unknown) => chosen ?? kept);
    });
    readPhotos(setPhotos);
    readChosenPhoto((kept = "") => {
      setStoredPhoto(kept);
      setPhoto((chosen) => chosen ?? kept);
    });
  }, []);
  return {
    index,
    photos,
    photo,
    /** Whether the selected wallpaper isn't the stored one. A photo hides the built-in picture. */
    isChanged: (photo || index) !== (storedPhoto || storedIndex),
    chooseBuiltIn(place: number) {
      setBuiltIn(place);
      setPhoto("");
    },
    choosePhoto: setPhoto,
    add(added: string) {
      addPhoto(added, () => {
        keepChosenPhoto(added);
        setStoredPhoto(added);
        setPhotos((others) => [...others, added]);
        setPhoto(added);
        emit("changeBackgroundImage", index);
      });
    },
    remove(deleted: string) {
      deletePhoto(deleted, () => emit("deletePersonBackgroundImage", index));
      setPhotos((others) => withoutPhoto(others, deleted));
      if (storedPhoto === deleted) setStoredPhoto("");
      // One that was only being tried leaves the wallpaper as it was.
      if (photo === deleted) readChosenPhoto((wallpaper = "") => setPhoto(wallpaper === deleted ? "" : wallpaper));
    },
    keepPhoto() {
      if (photo !== undefined) keepChosenPhoto(photo || undefined);
    },
    /** Once the house is saved: the home follows. */
    keep(houseId: Id | undefined) {
      if (photo === undefined) return;
      saveBuiltInWallpaper(houseId, index);
      emit("changeBackgroundImage", index);
    },
  };
}
