import { type MouseEvent, type ReactNode, useRef, useState } from "react";
import { fullScreen } from "#app/platform/fullScreen";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useBackKey } from "#app/widgets/hooks/useAppEvent";

/** Overlay with the controls of a video, including a full-screen button. In full screen, a tap hides the controls. */
export function VideoOverlay({ children }: { children?: ReactNode }) {
  const [isHidden, setHidden] = useState(false);
  const box = useRef<HTMLDivElement>(null);
  const tap = ({ target, currentTarget }: MouseEvent) => target === currentTarget && setHidden(!isHidden);
  useBackKey(() => {
    if (!document.fullscreenElement?.contains(box.current)) return false;
    fullScreen.leave();
    return true;
  });
  const toggleFullScreen = () => {
    setHidden(false);
    if (document.fullscreenElement) fullScreen.leave();
    else fullScreen.enter(box.current!.parentElement!);
  };
  return (
    <div className={`corners ${isHidden ? "bare" : ""}`} ref={box} onClick={tap}>
      {children}
      {fullScreen.isAvailable() && (
        <button type="button" className="lower right" aria-label={appText("全屏")} onClick={toggleFullScreen}>
          <Picture name="live_full" />
        </button>
      )}
    </div>
  );
}
