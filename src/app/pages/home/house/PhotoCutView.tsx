import { useState } from "react";
import { windowSize } from "#app/platform/phone";
import { cutPhoto } from "#app/platform/photos";
import { appText } from "#app/translation/appText";
import { Slider } from "#app/widgets/controls/Slider";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import { croppedArea, initialView, MAX_ZOOM, moveView, scaleOf } from "./photoView";
import { usePinch } from "./usePinch";
import "./house.css";

/** Height (px) of the window outside the crop frame, for the controls and the rest of the photo. */
const RESERVED_HEIGHT = 190;
/** Maximum pixels of the cropped photo per CSS pixel: more would only take storage. */
const MAX_PIXEL_RATIO = 2;

interface PhotoCutViewProps {
  photo: HTMLCanvasElement;
  /** Called with the cropped photo in the size of the screen, in base64. */
  choose(photo: string): void;
  cancel(): void;
}

const CENTER = { x: 0, y: 0 };

/** Dialog to crop a photo to the format of the screen. */
export function PhotoCutView({ photo, choose, cancel }: PhotoCutViewProps) {
  const [{ width, height, ratio }] = useState(windowSize);
  const shrink = Math.max(height - RESERVED_HEIGHT, height / 2) / height;
  const frame = { width: width * shrink, height: height * shrink };
  const [view, setView] = useState(() => initialView(photo));
  const move = (step: Parameters<typeof moveView>[3]) => setView((current) => moveView(photo, frame, current, step));
  const pinch = usePinch(move);

  const zoomTo = (percent: number) => {
    const zoom = 1 + (percent / 100) * (MAX_ZOOM - 1);
    setView((current) => moveView(photo, frame, current, { from: CENTER, to: CENTER, growth: zoom / current.zoom }));
  };
  const confirm = () => {
    const pixelRatio = Math.min(ratio, MAX_PIXEL_RATIO);
    const size = { width: Math.round(width * pixelRatio), height: Math.round(height * pixelRatio) };
    choose(cutPhoto(photo, croppedArea(photo, frame, view), size));
  };
  const scale = scaleOf(photo, frame, view.zoom);
  return (
    <Overlay onBack={cancel}>
      <div className="photocut" role="dialog" aria-label={appText("选择")}>
        <div className="photo" {...pinch}>
          <div
            className="whole"
            ref={(container) => container?.replaceChildren(photo)}
            style={{ transform: `scale(${scale}) translate(${-view.x}px, ${-view.y}px)` }}
          />
          <div className="frame" style={frame} />
        </div>
        <Slider
          label={appText("缩放")}
          value={Math.round(((view.zoom - 1) / (MAX_ZOOM - 1)) * 100)}
          onDrag={zoomTo}
          onRelease={zoomTo}
          onCancel={zoomTo}
        />
        <footer>
          <button type="button" onClick={cancel}>{`   ${appText("取消")}   `}</button>
          <button type="button" onClick={confirm}>{`   ${appText("选择")}   `}</button>
        </footer>
      </div>
    </Overlay>
  );
}
