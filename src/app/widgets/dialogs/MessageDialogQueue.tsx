import { useState } from "react";
import { useAppEvent } from "../hooks/useAppEvent";
import { PopUpBoxSingleModel } from "./PopUpBox";

/** Shows the messages of `showMessage` in dialogs, one after the other. */
export function MessageDialogQueue() {
  const [told, setTold] = useState<readonly string[]>([]);
  useAppEvent("told", (text) => setTold((texts) => [...texts, text]));
  return (
    <PopUpBoxSingleModel
      visible={told.length > 0}
      tipMessage={told[0]}
      buttonAction={() => setTold((texts) => texts.slice(1))}
    />
  );
}
