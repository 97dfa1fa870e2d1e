import { useEffect, useState } from "react";
import { photoUrl, readBuiltInWallpaper, readChosenPhoto, USUAL_WALLPAPER } from "#app/model/wallpaper";
import { HouesPicture } from "#app/picture/HouesPicture";
import { useAppEvent } from "./useAppEvent";

/** Returns the wallpaper of the home: the URL of the user's own photo, or the name of a built-in picture. */
export function useWallpaper(): { photo: string | undefined; name: string } {
  const [index, setIndex] = useState<unknown>(USUAL_WALLPAPER);
  const [photo, setPhoto] = useState<string>();
  useEffect(() => {
    readBuiltInWallpaper(setIndex);
    readChosenPhoto(setPhoto);
  }, []);
  // Another home may have been loaded.
  useAppEvent("startGetAlarmList", () => readBuiltInWallpaper(setIndex));
  useAppEvent("changeBackgroundImage", (builtIn) =>
    readChosenPhoto((ownPhoto) => {
      setPhoto(ownPhoto);
      if (!ownPhoto) setIndex(builtIn);
    }),
  );
  useAppEvent("deletePersonBackgroundImage", (builtIn) => {
    setPhoto(undefined);
    setIndex(builtIn);
  });
  return { photo: photo && photoUrl(photo), name: HouesPicture[Number(index)] ?? HouesPicture[USUAL_WALLPAPER]! };
}
