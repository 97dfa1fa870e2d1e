import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { captureVideoBehind, showCamera } from "#app/platform/camera";
import { readQrCode } from "#app/platform/qrCode";
import { appText } from "#app/translation/appText";

/** Delay (ms) between two reads, so that the page stays smooth on slow phones, too. */
const PAUSE = 200;
/** Delay (ms) if the code reader couldn't be loaded. */
const REST = 3000;

/** Shows the camera in `video`, and reads codes in the area behind `pane` several times per second. */
export function useCodeReader(found: (text: string) => void) {
  const video = useRef<HTMLVideoElement>(null);
  const pane = useRef<HTMLDivElement>(null);
  const [isBlind, setIsBlind] = useState(false);
  const newest = useRef(found);
  newest.current = found;

  useEffect(() => {
    const hide = showCamera(video.current!, () => setIsBlind(true));
    let timer: ReturnType<typeof setTimeout>;
    let isOpen = true;
    const goOn = (text?: string, pause = PAUSE) => {
      if (!isOpen) return;
      timer = setTimeout(read, pause);
      if (text) newest.current(text);
    };
    const lose = () => {
      if (isOpen) toastShow(appText("网络请求失败"));
      goOn(undefined, REST);
    };
    const read = () => {
      const picture = captureVideoBehind(pane.current!, video.current!);
      if (picture) readQrCode(picture, goOn, lose);
      else goOn();
    };
    read();
    return () => {
      isOpen = false;
      clearTimeout(timer);
      hide();
    };
  }, []);
  return { video, pane, isBlind };
}
