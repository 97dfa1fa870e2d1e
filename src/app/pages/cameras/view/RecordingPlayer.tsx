import { useEffect, useState } from "react";
import type { Recording } from "#app/communication/cameras/Camera";
import { LiveView } from "#app/widgets/frames/LiveView";
import { useIsPageVisible } from "#app/widgets/hooks/useIsPageVisible";
import { PlayBar } from "./PlayBar";
import { useStream } from "./useStream";

/** Interval (ms) at which the shown position is updated. */
const UPDATE_INTERVAL_MS = 250;
/** A stream that closes this close to the end (s) was played completely. */
const END_TOLERANCE_S = 2;

/** Plays a recording on a camera's SD card. The stream contains no time, so the position is counted from the start. */
export function RecordingPlayer({ recording, length }: { recording: Recording; length: number }) {
  const [at, setAt] = useState(0);
  /** `undefined` while the recording is paused. */
  const [begin, setBegin] = useState<{ from: number } | undefined>({ from: 0 });
  const finish = () => {
    if (at < length - END_TOLERANCE_S) return false;
    setAt(length);
    setBegin(undefined);
    return true;
  };
  const { state, stream, error, again } = useStream(begin && ((ok) => ok(recording.address)), begin, finish);
  const isVisible = useIsPageVisible();
  const isRunning = begin !== undefined && state !== "ended";

  useEffect(() => void stream?.mute(false), [stream]);
  useEffect(() => {
    if (!isVisible) setBegin(undefined);
  }, [isVisible]);
  useEffect(() => {
    if (!begin || state !== "playing") return;
    const start = Date.now() - begin.from * 1000;
    const interval = setInterval(() => {
      const now = (Date.now() - start) / 1000;
      setAt(Math.min(now, length));
      // A camera may continue with the next recording.
      if (now >= length) setBegin(undefined);
    }, UPDATE_INTERVAL_MS);
    return () => clearInterval(interval);
  }, [begin, state, length]);

  const play = (from: number) => {
    setAt(from);
    setBegin({ from });
  };
  const togglePlay = () => (isRunning ? setBegin(undefined) : play(at < length ? at : 0));
  return (
    <LiveView picture={stream?.picture} isEnded={state === "ended"} error={error} again={again && togglePlay}>
      {isRunning && state === "loading" && <i className="turn coming" />}
      <PlayBar at={at} length={length} isRunning={isRunning} togglePlay={togglePlay} seek={play} />
    </LiveView>
  );
}
