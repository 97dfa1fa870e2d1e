import { useEffect, useRef, useState } from "react";
import { toastShow } from "../../base/toast";
import { type Camera, talkTo } from "../../communication/cameras/Camera";
import { type MicrophoneFault, openMicrophone } from "../../platform/media/sound";
import { appText } from "../../translation/appText";
import { useIsSeen } from "../../widgets/hooks/useIsSeen";

const FAULTS: Record<MicrophoneFault, string> = {
  refused: "语音对讲需要获得麦克风权限",
  missing: "没有可用的麦克风",
};
/** A second, in samples: so much goes with one call. */
const PIECE = 8000;

const base64 = (pieces: Uint8Array[]): string => btoa(pieces.map((piece) => String.fromCharCode(...piece)).join(""));

/** Sends what it is given in pieces of a second, one after the other. What is left when it is flushed follows. */
export function talkSender(
  send: (sound: string, done: (ok: boolean, message: string) => void) => void,
  fail: (message: string) => void,
) {
  let waiting: Uint8Array[] = [];
  let isSending = false;
  let isLast = false;
  const go = () => {
    const length = waiting.reduce((sum, piece) => sum + piece.length, 0);
    if (isSending || length === 0 || (length < PIECE && !isLast)) return;
    const sound = base64(waiting);
    waiting = [];
    isSending = true;
    send(sound, (ok, message) => {
      isSending = false;
      if (ok) return go();
      waiting = [];
      fail(message);
    });
  };
  return {
    hear(sound: Uint8Array): void {
      waiting.push(sound);
      go();
    },
    flush(): void {
      isLast = true;
      go();
    },
  };
}

/** Lets the user speak through the camera, until he ends it or leaves. */
export function useTalk(camera: Camera) {
  const [isTalking, setTalking] = useState(false);
  const isSeen = useIsSeen();
  const own = useRef(camera);
  useEffect(() => {
    if (!isSeen) setTalking(false);
  }, [isSeen]);
  useEffect(() => {
    if (!isTalking) return;
    const stop = (text: string) => {
      setTalking(false);
      toastShow(text);
    };
    const sender = talkSender((sound, done) => talkTo(own.current, sound, done), stop);
    const microphone = openMicrophone(sender.hear, (fault) => stop(appText(FAULTS[fault])));
    return () => {
      microphone.close();
      sender.flush();
    };
  }, [isTalking]);
  return { isTalking, turn: () => setTalking(!isTalking) };
}
