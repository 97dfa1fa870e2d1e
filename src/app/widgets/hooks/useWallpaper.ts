import { useEffect, useState } from "react";
import { DEFAULT_WALLPAPER, photoUrl, readBuiltInWallpaper, readSelectedPhoto } from "#app/model/wallpaper";
import { HouesPicture } from "#app/picture/HouesPicture";
import { useAppEvent } from "./useAppEvent";

/** Returns the wallpaper of the home: the URL of the user's own photo, or the name of a built-in picture. */
export function useWallpaper(): { photo: string | undefined; name: string } {
  const [index, setIndex] = useState<unknown>(DEFAULT_WALLPAPER);
  const [photo, setPhoto] = useState<string>();
  useEffect(() => {
    readBuiltInWallpaper(setIndex);
    readSelectedPhoto(setPhoto);
  }, []);
  // Another home may have been loaded.
  useAppEvent("startGetAlarmList", () => readBuiltInWallpaper(setIndex));
  useAppEvent("changeBackgroundImage", (builtIn) =>
    readSelectedPhoto((ownPhoto) => {
      setPhoto(ownPhoto);
      if (!ownPhoto) setIndex(builtIn);
    }),
  );
  useAppEvent("deletePersonBackgroundImage", (builtIn) => {
    setPhoto(undefined);
    setIndex(builtIn);
  });
  return { photo: photo && photoUrl(photo), name: HouesPicture[Number(index)] ?? HouesPicture[DEFAULT_WALLPAPER]! };
}
