import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { captureVideoBehind, showCamera } from "#app/platform/camera";
import { readQrCode } from "#app/platform/qrCode";
import { appText } from "#app/translation/appText";

/** Delay (ms) between two reads, so that the page stays smooth on slow phones, too. */
const READ_INTERVAL_MS = 200;
/** Delay (ms) if the code reader couldn't be loaded. */
const RETRY_DELAY_MS = 3000;

/** Shows the camera in `video`, and reads codes in the area behind `pane` several times per second. */
export function useCodeReader(found: (text: string) => void) {
  const video = useRef<HTMLVideoElement>(null);
  const pane = useRef<HTMLDivElement>(null);
  const [isBlind, setIsBlind] = useState(false);
  const latestCallback = useRef(found);
  latestCallback.current = found;

  useEffect(() => {
    const hide = showCamera(video.current!, () => setIsBlind(true));
    let timer: ReturnType<typeof setTimeout>;
    let isOpen = true;
    const scheduleRead = (text?: string, delay = READ_INTERVAL_MS) => {
      if (!isOpen) return;
      timer = setTimeout(read, delay);
      if (text) latestCallback.current(text);
    };
    const onLoadError = () => {
      if (isOpen) toastShow(appText("网络请求失败"));
      scheduleRead(undefined, RETRY_DELAY_MS);
    };
    const read = () => {
      const picture = captureVideoBehind(pane.current!, video.current!);
      if (picture) readQrCode(picture, scheduleRead, onLoadError);
      else scheduleRead();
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
