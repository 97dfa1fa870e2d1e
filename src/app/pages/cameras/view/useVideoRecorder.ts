import { type RefObject, useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { albumKey, type Camera } from "#app/communication/cameras/Camera";
import { saveCapture } from "#app/platform/cameraAlbum";
import type { Stream } from "#app/platform/media/openStream";
import { takeSnapshot } from "#app/platform/media/takeSnapshot";
import { appText } from "#app/translation/appText";

/** Interval (ms) at which the shown length is updated. */
const TICK = 250;

/** Records a stream. The video is saved, whatever ends the recording. */
export function useVideoRecorder(
  camera: Camera,
  stream: Stream | undefined,
  screen: RefObject<HTMLVideoElement | null>,
) {
  const [isRunning, setRunning] = useState(false);
  const [length, setLength] = useState(0);
  const running = useRef<{ stop(): void }>(undefined);
  useEffect(() => {
    if (!isRunning) return;
    const start = Date.now();
    setLength(0);
    const tick = setInterval(() => setLength((Date.now() - start) / 1000), TICK);
    return () => clearInterval(tick);
  }, [isRunning]);

  const keep = async (from: Stream) => {
    // Get the key now, because a logout may end the recording.
    const shelf = albumKey(camera);
    const taken = Date.now();
    const first = takeSnapshot(screen.current!);
    const film = await new Promise<Blob | undefined>((done) => {
      running.current = from.record(done);
    });
    const length = (Date.now() - taken) / 1000;
    const picture = await first;
    if (!film || !picture) throw new Error("an empty film");
    await saveCapture(shelf, { taken, picture, film, length });
  };
  const turn = () => {
    if (running.current) return running.current.stop();
    if (!stream) return;
    setRunning(true);
    keep(stream)
      .then(
        () => toastShow(appText("保存成功")),
        () => toastShow(appText("保存失败")),
      )
      .finally(() => {
        running.current = undefined;
        setRunning(false);
      });
  };
  return { isRunning, length, turn };
}
