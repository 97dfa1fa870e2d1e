import { useEffect, useRef, useState } from "react";
import { pictureBehind, showCamera } from "../../platform/camera";
import { readQrCode } from "../../platform/qrCode";

/** Between two reads (ms): the page has to stay smooth, also on slow phones. */
const PAUSE = 200;

/** Shows the camera in `video` and reads what comes behind `pane`, a few times a second. */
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
    const goOn = (text?: string) => {
      if (!isOpen) return;
      timer = setTimeout(read, PAUSE);
      if (text) newest.current(text);
    };
    const read = () => {
      const picture = pictureBehind(pane.current!, video.current!);
      if (picture) readQrCode(picture, goOn, goOn);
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
