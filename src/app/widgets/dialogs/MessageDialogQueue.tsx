import { useState } from "react";
import { useAppEvent } from "../hooks/useAppEvent";
import { PopUpBoxSingleModel } from "./PopUpBox";

/** Shows the messages of `showMessage` in dialogs, one after the other. */
export function MessageDialogQueue() {
  const [messages, setMessages] = useState<readonly string[]>([]);
  useAppEvent("messageDialog", (text) => setMessages((texts) => [...texts, text]));
  return (
    <PopUpBoxSingleModel
      visible={messages.length > 0}
      tipMessage={messages[0]}
      buttonAction={() => setMessages((texts) => texts.slice(1))}
    />
  );
}
