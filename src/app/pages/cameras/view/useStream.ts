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
  /** Why it has ended. */
  fault?: string;
}

/** Gives the address of a stream; nothing while none is wanted. */
type Find = ((done: ResultCallback<string>) => void) | undefined;

/**
 * A stream that runs while somebody can see it. `begin` changes to have it begin anew, there (s). `finish` hears
 * that the other side has closed it, and tells whether that was due.
 */
export function useStream(find: Find, begin?: { from: number }, finish?: () => boolean) {
  const isSeen = useIsPageVisible();
  const [shown, show] = useState<StreamPicture>({ state: "loading" });
  const [round, setRound] = useState(0);
  const newest = useRef({ find, finish });
  newest.current = { find, finish };
  const isWanted = find !== undefined && isSeen;
  /** Its last picture stays while nothing follows. */
  const last = useRef<Stream>(undefined);
  useEffect(() => () => last.current?.close(), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another round is another try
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
