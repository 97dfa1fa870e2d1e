import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { type Camera, sendSpeech } from "#app/communication/cameras/Camera";
import type { Fail } from "#app/communication/rest/Fetch";
import { bindToLogin } from "#app/model/session";
import { type MicrophoneError, openMicrophone } from "#app/platform/media/sound";
import { appText } from "#app/translation/appText";
import { useIsPageVisible } from "#app/widgets/hooks/useIsPageVisible";
import { talkSender } from "./talkSender";

const ERRORS: Record<MicrophoneError, string> = {
  refused: "语音对讲需要获得麦克风权限",
  missing: "没有可用的麦克风",
};

/** Lets the user talk through the camera, until they end this or leave the page. */
export function useTalk(camera: Camera) {
  const [isTalking, setTalking] = useState(false);
  const isVisible = useIsPageVisible();
  const own = useRef(camera);
  useEffect(() => {
    if (!isVisible) setTalking(false);
  }, [isVisible]);
  useEffect(() => {
    if (!isTalking) return;
    const stop = (text: string) => {
      setTalking(false);
      toastShow(text);
    };
    // A logout also closes the page, which sends the rest.
    const send = bindToLogin((sound: string, ok: () => void, fail: Fail) => sendSpeech(own.current, sound, ok, fail));
    const sender = talkSender(send, stop);
    const microphone = openMicrophone(sender.add, (error) => stop(appText(ERRORS[error])));
    return () => {
      microphone.close();
      sender.flush();
    };
  }, [isTalking]);
  return { isTalking, toggleTalk: () => setTalking(!isTalking) };
}
