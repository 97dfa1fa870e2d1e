import { useEffect, useState } from "react";
import { parseJson, parseRecord } from "../../base/parseJson";
import { AppData } from "../../model/AppData";
import { Storage } from "../../model/Storage";
import { HouesPicture } from "../../picture/HouesPicture";
import { useAppEvent } from "../../widgets/useAppEvent";

const USUAL = 1;

function readOwnPhoto(answer: (photo: string | undefined) => void): void {
  Storage.get("ChoosePersonImage", (text) => {
    const photo = parseJson(text);
    answer(typeof photo === "string" && photo ? photo : undefined);
  });
}

/** Answers only when the house has a picture of its own. */
function readIndex(answer: (index: unknown) => void): void {
  Storage.get("houseBackgroundImage", (text) => {
    const stored = parseRecord(text)?.[String(AppData.houseId)];
    if (stored !== undefined) answer(stored);
  });
}

/** What stands behind the home: the user's own photo as an address, or the name of a built-in picture. */
export function useWallpaper(): { photo: string | undefined; name: string } {
  const [index, setIndex] = useState<unknown>(USUAL);
  const [photo, setPhoto] = useState<string>();
  useEffect(() => {
    readIndex(setIndex);
    readOwnPhoto(setPhoto);
  }, []);
  // The house may be another one now.
  useAppEvent("startGetAlarmList", () => readIndex(setIndex));
  useAppEvent("changeBackgroundImage", (chosen) =>
    readOwnPhoto((own) => {
      setPhoto(own);
      if (!own) setIndex(chosen);
    }),
  );
  useAppEvent("deletePersonBackgroundImage", (chosen) => {
    setPhoto(undefined);
    setIndex(chosen);
  });
  return {
    photo: photo && `data:image/png;base64,${photo}`,
    name: HouesPicture[Number(index)] ?? HouesPicture[USUAL]!,
  };
}
