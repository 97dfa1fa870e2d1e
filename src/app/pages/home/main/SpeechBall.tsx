import {
  type CSSProperties,
  type PointerEvent,
  type Ref,
  useContext,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from "react";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { suppressNextTap, usePress } from "#app/widgets/hooks/usePress";
import {
  type BallPosition,
  clampToWindow,
  isOverBanner,
  readBallPosition,
  saveBallPosition,
  snapToEdge,
} from "./speechBallPosition";
import "./SpeechBall.css";

interface SpeechBallProps {
  onClick(): void;
  onDragStart(): void;
  /** Called after every `onDragStart`, also if the drag is interrupted. */
  onDragEnd(): void;
  ref?: Ref<{ changePosition(): void }>;
}

interface Touch {
  ball: Element;
  finger: number;
  x: number;
  y: number;
  /** Position of the ball at the start of the drag, `undefined` before it. */
  from?: BallPosition;
}

/** Button for voice control, above all tabs. After a long press the user can drag it once. */
export function SpeechBall({ onClick, onDragStart, onDragEnd, ref }: SpeechBallProps) {
  const [position, setPosition] = useState<BallPosition>();
  const [isDragged, setDragged] = useState(false);
  const isDraggable = useRef(false);
  const touch = useRef<Touch>(undefined);
  const latestPosition = useRef(position);
  const show = (newPosition: BallPosition) => {
    latestPosition.current = newPosition;
    setPosition(newPosition);
  };
  useOnMount(() => readBallPosition(show));

  /** Starts dragging. With pointer capture the ball gets all moves, even if the finger is faster than the ball. */
  const enableDrag = () => {
    isDraggable.current = true;
    touch.current?.ball.setPointerCapture(touch.current.finger);
  };
  const press = usePress(onClick, enableDrag);
  const moveBall = ({ pointerId, clientX, clientY }: PointerEvent) => {
    const currentTouch = touch.current;
    if (!isDraggable.current || currentTouch?.finger !== pointerId) return;
    if (!currentTouch.from) {
      // The phone may have been rotated since the ball was placed.
      currentTouch.from = clampToWindow(latestPosition.current!);
      suppressNextTap();
      setDragged(true);
      onDragStart();
    }
    show(
      clampToWindow({
        left: currentTouch.from.left + clientX - currentTouch.x,
        top: currentTouch.from.top + clientY - currentTouch.y,
      }),
    );
  };
  const endDrag = () => {
    const wasDragged = touch.current?.from !== undefined;
    touch.current = undefined;
    if (!wasDragged) return;
    isDraggable.current = false;
    setDragged(false);
    saveBallPosition(latestPosition.current!);
    onDragEnd();
  };
  const lift = ({ pointerId }: PointerEvent) => {
    press.onPointerCancel();
    if (touch.current?.finger === pointerId) endDrag();
  };
  const covered = useContext(CoveredContext);
  // Ends the drag when a page covers the tabs: otherwise they couldn't be scrolled when the user returns.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it doesn't matter which `endDrag` ends the drag
  useEffect(() => endDrag, [covered]);

  useImperativeHandle(ref, () => ({
    changePosition() {
      if (!latestPosition.current) return;
      show(snapToEdge(latestPosition.current));
      saveBallPosition(latestPosition.current);
    },
  }));

  if (!position) return null;
  return (
    <button
      type="button"
      className={`speechball${isDragged ? " dragged" : ""}${isOverBanner(position) ? " overbanner" : ""}`}
      style={{ "--left": `${position.left}px`, "--top": `${position.top}px` } as CSSProperties}
      aria-label={appText("语音控制")}
      {...press}
      onPointerDown={(event) => {
        if (touch.current) return;
        press.onPointerDown(event);
        const { currentTarget: ball, pointerId: finger, clientX: x, clientY: y } = event;
        touch.current = { ball, finger, x, y };
        if (isDraggable.current) enableDrag();
      }}
      onPointerMove={(event) => {
        press.onPointerMove(event);
        moveBall(event);
      }}
      onPointerUp={(event) => {
        press.onPointerUp(event);
        lift(event);
      }}
      onPointerCancel={lift}
      onPointerLeave={lift}
    >
      <Picture name="speech_ball" />
    </button>
  );
}
