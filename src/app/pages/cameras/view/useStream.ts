import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { openStream, type Stream, type StreamEnd } from "#app/platform/media/openStream";
import { appText } from "#app/translation/appText";
import { useIsPageVisible } from "#app/widgets/hooks/useIsPageVisible";

const ERRORS: Record<StreamEnd, string> = {
  lost: "视频播放失败，请重试",
  refused: "视频播放失败，请重试",
  unsupported: "此手机无法播放该视频",
};

interface StreamPicture {
  state: "loading" | "playing" | "ended";
  stream?: Stream;
  /** The error that ended the stream. */
  error?: string;
  /** This phone can't play the stream, so a retry can't help. */
  isUnsupported?: boolean;
}

/** Requests the URL of a stream. `undefined` if no stream is wanted. */
type RequestUrl = ((ok: Ok<string>, fail: Fail) => void) | undefined;

/**
 * Plays a stream as long as the page is visible. A new `begin` restarts it from that position (s). `onEnd` is called
 * when the camera has closed the stream, and returns whether it was complete.
 */
export function useStream(find: RequestUrl, begin?: { from: number }, onEnd?: () => boolean) {
  const isVisible = useIsPageVisible();
  const [shown, show] = useState<StreamPicture>({ state: "loading" });
  const [round, setRound] = useState(0);
  const latest = useRef({ find, onEnd });
  latest.current = { find, onEnd };
  const isActive = find !== undefined && isVisible;
  /** The last stream, whose last frame stays visible until the next one starts. */
  const lastStream = useRef<Stream>(undefined);
  useEffect(() => () => lastStream.current?.close(), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new `round` is another try
  useEffect(() => {
    if (!isActive) return;
    let stream: Stream | undefined;
    let isClosed = false;
    const fail = (text: string, isUnsupported = false) => {
      show((before) => ({ ...before, state: "ended", error: text, isUnsupported }));
      toastShow(text);
    };
    show((before) => ({ ...before, state: "loading" }));
    const play = (address: string) => {
      if (isClosed) return;
      const playing = () => show({ state: "playing", stream });
      const ended = (reason: StreamEnd) => {
        if (reason !== "lost" || !latest.current.onEnd?.()) fail(appText(ERRORS[reason]), reason === "unsupported");
      };
      lastStream.current?.close();
      stream = openStream(address, { playing, ended }, begin?.from);
      lastStream.current = stream;
      show({ state: "loading", stream });
    };
    latest.current.find!(play, (message) => !isClosed && fail(message));
    return () => {
      isClosed = true;
      stream?.halt();
    };
  }, [isActive, round, begin]);
  return { ...shown, again: shown.isUnsupported ? undefined : () => setRound(round + 1) };
}
