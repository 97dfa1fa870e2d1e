import { type ReactNode, type RefObject, useCallback } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import "./LiveView.css";

interface LiveViewProps {
  picture: MediaStream | undefined;
  /** The last frame stays, below the retry button. */
  isEnded?: boolean;
  /** Why the video ended. */
  error?: string;
  /** Called by the retry button. Omit it if a retry can't help: then there is no button. */
  again?(): void;
  /** For snapshots. */
  screen?: RefObject<HTMLVideoElement | null>;
  /** Rendered above the video. */
  children?: ReactNode;
}

/** Live video, never cropped. It keeps its height while there is no video yet. */
export function LiveView({ picture, isEnded, error, again, screen, children }: LiveViewProps) {
  const attachVideo = useCallback(
    (video: HTMLVideoElement | null) => {
      if (video) video.srcObject = picture ?? null;
      if (screen) screen.current = video;
    },
    [picture, screen],
  );
  return (
    <div className={`view ${isEnded ? "ended" : ""}`}>
      <video ref={attachVideo} muted autoPlay playsInline />
      {children}
      {isEnded && again && (
        <button type="button" className="start" aria-label={appText("重试")} onClick={again}>
          <Picture name="common_refresh.png" />
        </button>
      )}
      {isEnded && error && <p className="fault">{error}</p>}
    </div>
  );
}
