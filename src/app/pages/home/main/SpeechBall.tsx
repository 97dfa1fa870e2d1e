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
import { isOverBanner, type Place, placeAtEdge, placeInside, readPlace, saveBallPosition } from "./speechBallPosition";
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
  from?: Place;
}

/** Button for voice control, above all tabs. After a long press the user can drag it once. */
export function SpeechBall({ onClick, onDragStart, onDragEnd, ref }: SpeechBallProps) {
  const [place, setPlace] = useState<Place>();
  const [isDragged, setDragged] = useState(false);
  const isLoose = useRef(false);
  const touch = useRef<Touch>(undefined);
  const newest = useRef(place);
  const show = (next: Place) => {
    newest.current = next;
    setPlace(next);
  };
  useOnMount(() => readPlace(show));

  /** Starts dragging. With pointer capture the ball gets all moves, even if the finger is faster than the ball. */
  const loosen = () => {
    isLoose.current = true;
    touch.current?.ball.setPointerCapture(touch.current.finger);
  };
  const press = usePress(onClick, loosen);
  const follow = ({ pointerId, clientX, clientY }: PointerEvent) => {
    const held = touch.current;
    if (!isLoose.current || held?.finger !== pointerId) return;
    if (!held.from) {
      // The phone may have been rotated since the ball was placed.
      held.from = placeInside(newest.current!);
      suppressNextTap();
      setDragged(true);
      onDragStart();
    }
    show(placeInside({ left: held.from.left + clientX - held.x, top: held.from.top + clientY - held.y }));
  };
  const drop = () => {
    const wasDragged = touch.current?.from !== undefined;
    touch.current = undefined;
    if (!wasDragged) return;
    isLoose.current = false;
    setDragged(false);
    saveBallPosition(newest.current!);
    onDragEnd();
  };
  const lift = ({ pointerId }: PointerEvent) => {
    press.onPointerUp();
    if (touch.current?.finger === pointerId) drop();
  };
  const covered = useContext(CoveredContext);
  // Ends the drag when a page covers the tabs: otherwise they couldn't be scrolled when the user returns.
  // biome-ignore lint/correctness/useExhaustiveDependencies: it doesn't matter which `drop` ends the drag
  useEffect(() => drop, [covered]);

  useImperativeHandle(ref, () => ({
    changePosition() {
      if (!newest.current) return;
      show(placeAtEdge(newest.current));
      saveBallPosition(newest.current);
    },
  }));

  if (!place) return null;
  return (
    <button
      type="button"
      className={`speechball${isDragged ? " dragged" : ""}${isOverBanner(place) ? " overbanner" : ""}`}
      style={{ "--left": `${place.left}px`, "--top": `${place.top}px` } as CSSProperties}
      aria-label={appText("语音控制")}
      {...press}
      onPointerDown={(event) => {
        if (touch.current) return;
        press.onPointerDown(event);
        const { currentTarget: ball, pointerId: finger, clientX: x, clientY: y } = event;
        touch.current = { ball, finger, x, y };
        if (isLoose.current) loosen();
      }}
      onPointerMove={(event) => {
        press.onPointerMove(event);
        follow(event);
      }}
      onPointerUp={lift}
      onPointerCancel={lift}
      onPointerLeave={lift}
    >
      <Picture name="speech_ball" />
    </button>
  );
}
