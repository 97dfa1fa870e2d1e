import { useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { ResultCallback } from "#app/communication/cameras/vendorReplies";
import { openStream, type Stream, type StreamEnd } from "#app/platform/media/openStream";
import { appText } from "#app/translation/appText";
import { useIsPageVisible } from "#app/widgets/hooks/useIsPageVisible";

const FAULTS: Record<StreamEnd, string> = {
  lost: "视频播放失败，请重试",
  refused: "视频播放失败，请重试",
  unsupported: "此手机无法播放该视频",
};

interface StreamPicture {
  state: "loading" | "playing" | "ended";
  stream?: Stream;
  /** The error that ended the stream. */
  fault?: string;
}

/** Requests the URL of a stream. `undefined` if no stream is wanted. */
type Find = ((done: ResultCallback<string>) => void) | undefined;

/**
 * Plays a stream as long as the page is visible. A new `begin` restarts it from that position (s). `finish` is called
 * when the camera has closed the stream, and returns whether it was complete.
 */
export function useStream(find: Find, begin?: { from: number }, finish?: () => boolean) {
  const isSeen = useIsPageVisible();
  const [shown, show] = useState<StreamPicture>({ state: "loading" });
  const [round, setRound] = useState(0);
  const newest = useRef({ find, finish });
  newest.current = { find, finish };
  const isWanted = find !== undefined && isSeen;
  /** The last stream, whose last frame stays visible until the next one starts. */
  const last = useRef<Stream>(undefined);
  useEffect(() => () => last.current?.close(), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new `round` is another try
  useEffect(() => {
    if (!isWanted) return;
    let stream: Stream | undefined;
    let isOver = false;
    const end = (text: string) => {
      show((before) => ({ ...before, state: "ended", fault: text }));
      toastShow(text);
    };
    show((before) => ({ ...before, state: "loading" }));
    newest.current.find!((ok, address, message) => {
      if (isOver) return;
      if (!ok) return end(appText(message));
      const playing = () => show({ state: "playing", stream });
      const ended = (reason: StreamEnd) => {
        if (reason !== "lost" || !newest.current.finish?.()) end(appText(FAULTS[reason]));
      };
      last.current?.close();
      stream = openStream(address, { playing, ended }, begin?.from);
      last.current = stream;
      show({ state: "loading", stream });
    });
    return () => {
      isOver = true;
      stream?.halt();
    };
  }, [isWanted, round, begin]);
  return { ...shown, again: () => setRound(round + 1) };
}
