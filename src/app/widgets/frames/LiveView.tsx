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

/** An ended stream takes its picture along. */
function keepLast(canvas: HTMLCanvasElement | null): void {
  const video = canvas?.previousElementSibling as HTMLVideoElement | undefined;
  if (!canvas || !video?.videoWidth) return;
  [canvas.width, canvas.height] = [video.videoWidth, video.videoHeight];
  canvas.getContext("2d")!.drawImage(video, 0, 0);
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
        <>
          <canvas ref={keepLast} />
          <button type="button" className="start" aria-label={appText("重试")} onClick={again}>
            <Picture name="common_refresh.png" />
          </button>
        </>
      )}
    </div>
  );
}
