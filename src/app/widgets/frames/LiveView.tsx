import { type ReactNode, type RefObject, useCallback } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import "./LiveView.css";

interface LiveViewProps {
  picture: MediaStream | undefined;
  /** The last picture stays, under the key that asks for it again. */
  isEnded?: boolean;
  /** Why it ended. */
  fault?: string;
  /** Called by the button that tries again. There is none if omitted: another try can't help. */
  again?(): void;
  /** For snapshots. */
  screen?: RefObject<HTMLVideoElement | null>;
  /** Lies on the picture. */
  children?: ReactNode;
}

/** A moving picture, always whole. It keeps its height while there is none yet. */
export function LiveView({ picture, isEnded, fault, again, screen, children }: LiveViewProps) {
  const fill = useCallback(
    (video: HTMLVideoElement | null) => {
      if (video) video.srcObject = picture ?? null;
      if (screen) screen.current = video;
    },
    [picture, screen],
  );
  return (
    <div className={`view ${isEnded ? "ended" : ""}`}>
      <video ref={fill} muted autoPlay playsInline />
      {children}
      {isEnded && again && (
        <button type="button" className="start" aria-label={appText("重试")} onClick={again}>
          <Picture name="common_refresh.png" />
        </button>
      )}
      {isEnded && fault && <p className="fault">{fault}</p>}
    </div>
  );
}
