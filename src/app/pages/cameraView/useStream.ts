import { useEffect, useRef, useState } from "react";
import { toastShow } from "../../base/toast";
import type { Told } from "../../communication/cameras/answers";
import { openStream, type Stream, type StreamEnd } from "../../platform/media/openStream";
import { appText } from "../../translation/appText";
import { useIsSeen } from "../../widgets/hooks/useIsSeen";

const FAULTS: Record<StreamEnd, string> = {
  lost: "视频播放失败，请重试",
  refused: "视频播放失败，请重试",
  unsupported: "此手机无法播放该视频",
};

export interface StreamPicture {
  state: "loading" | "playing" | "ended";
  stream?: Stream;
}

/** A stream that runs while somebody can see it. `find` gives its address; `begin` changes to have it begin anew, there (s). */
export function useStream(find: ((done: Told<string>) => void) | undefined, begin?: { from: number }) {
  const isSeen = useIsSeen();
  const [shown, show] = useState<StreamPicture>({ state: "loading" });
  const [round, setRound] = useState(0);
  const newest = useRef(find);
  newest.current = find;
  const isWanted = find !== undefined && isSeen;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another round is another try
  useEffect(() => {
    if (!isWanted) return;
    let stream: Stream | undefined;
    let isOver = false;
    const end = (text: string) => {
      show((before) => ({ ...before, state: "ended" }));
      toastShow(text);
    };
    show((before) => ({ ...before, state: "loading" }));
    newest.current!((ok, address, message) => {
      if (isOver) return;
      if (!ok) return end(message);
      const playing = () => show({ state: "playing", stream });
      stream = openStream(address, { playing, ended: (reason) => end(appText(FAULTS[reason])) }, begin?.from);
      show({ state: "loading", stream });
    });
    return () => {
      isOver = true;
      stream?.close();
    };
  }, [isWanted, round, begin]);
  return { ...shown, again: () => setRound(round + 1) };
}
