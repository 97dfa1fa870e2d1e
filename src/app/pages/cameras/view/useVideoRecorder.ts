import { type RefObject, useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { albumKey, type Camera } from "#app/communication/cameras/Camera";
import { bindToLogin } from "#app/model/session";
import { saveCapture } from "#app/platform/cameraAlbum";
import type { Stream } from "#app/platform/media/openStream";
import { takeSnapshot } from "#app/platform/media/takeSnapshot";
import { appText } from "#app/translation/appText";

/** Interval (ms) at which the shown length is updated. */
const UPDATE_INTERVAL_MS = 250;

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
    const interval = setInterval(() => setLength((Date.now() - start) / 1000), UPDATE_INTERVAL_MS);
    return () => clearInterval(interval);
  }, [isRunning]);

  const recordAndSave = async (source: Stream) => {
    // Get the key now, because a logout may end the recording.
    const key = albumKey(camera);
    const startTime = Date.now();
    const firstFrame = takeSnapshot(screen.current!);
    const film = await new Promise<Blob | undefined>((done) => {
      running.current = source.record(done);
    });
    const length = (Date.now() - startTime) / 1000;
    const picture = await firstFrame;
    if (!film || !picture) throw new Error("an empty film");
    await saveCapture(key, { taken: startTime, picture, film, length });
  };
  const toggleRecording = () => {
    if (running.current) return running.current.stop();
    if (!stream) return;
    setRunning(true);
    recordAndSave(stream)
      .then(
        bindToLogin(() => toastShow(appText("保存成功"))),
        bindToLogin(() => toastShow(appText("保存失败"))),
      )
      .finally(() => {
        running.current = undefined;
        setRunning(false);
      });
  };
  return { isRunning, length, toggleRecording };
}
