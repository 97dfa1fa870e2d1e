import { useEffect, useState } from "react";
import { emit } from "../../base/events";
import type { Id } from "../../base/records";
import {
  addPhoto,
  deletePhoto,
  keepBuiltIn,
  keepChosenPhoto,
  readBuiltIn,
  readChosenPhoto,
  readPhotos,
  USUAL_WALLPAPER,
  withoutPhoto,
} from "../../model/wallpaper";

/** The wallpaper that is being chosen. Photos come and go at once, the choice counts when it is kept. */
export function useWallpaperChoice() {
  const [index, setIndex] = useState<unknown>(USUAL_WALLPAPER);
  const [photos, setPhotos] = useState<string[]>([]);
  const [photo, setPhoto] = useState<string>();
  useEffect(() => {
    readBuiltIn(setIndex);
    readPhotos(setPhotos);
    readChosenPhoto(setPhoto);
  }, []);
  return {
    index,
    photos,
    photo,
    chooseBuiltIn(place: number) {
      setIndex(place);
      setPhoto(undefined);
    },
    choosePhoto: setPhoto,
    add(added: string) {
      addPhoto(added);
      keepChosenPhoto(added);
      setPhotos((others) => [...others, added]);
      setPhoto(added);
      emit("changeBackgroundImage", index);
    },
    remove(deleted: string) {
      deletePhoto(deleted, () => emit("deletePersonBackgroundImage", index));
      setPhotos((others) => withoutPhoto(others, deleted));
      // One that was only being tried leaves the wallpaper as it was.
      if (photo === deleted) readChosenPhoto((wallpaper) => setPhoto(wallpaper === deleted ? undefined : wallpaper));
    },
    keepPhoto: () => keepChosenPhoto(photo),
    /** Once the house is saved: the home follows. */
    keep(houseId: Id | undefined) {
      keepBuiltIn(houseId, index);
      emit("changeBackgroundImage", index);
    },
  };
}
