import { useCallback } from "react";
import { appText } from "../../translation/appText";
import { Picture } from "../controls/Picture";
import "./LiveView.css";

export interface LiveViewProps {
  picture: MediaStream | undefined;
  /** The last picture stays, under the key that asks for it again. */
  isEnded?: boolean;
  again(): void;
}

/** A moving picture, always whole. It keeps its height while there is none yet. */
export function LiveView({ picture, isEnded, again }: LiveViewProps) {
  const fill = useCallback(
    (video: HTMLVideoElement | null) => {
      if (video) video.srcObject = picture ?? null;
    },
    [picture],
  );
  return (
    <div className={`view ${isEnded ? "ended" : ""}`}>
      <video ref={fill} muted autoPlay playsInline />
      {isEnded && (
        <button type="button" className="start" aria-label={appText("重试")} onClick={again}>
          <Picture name="common_refresh.png" />
        </button>
      )}
    </div>
  );
}
