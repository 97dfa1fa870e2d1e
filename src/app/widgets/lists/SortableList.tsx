import {
  type Announcements,
  closestCenter,
  DndContext,
  DragOverlay,
  type DragStartEvent,
  KeyboardSensor,
  type Modifier,
  MouseSensor,
  TouchSensor,
  useSensor,
  useSensors,
} from "@dnd-kit/core";
import {
  arrayMove,
  rectSortingStrategy,
  SortableContext,
  sortableKeyboardCoordinates,
  useSortable,
  verticalListSortingStrategy,
} from "@dnd-kit/sortable";
import { CSS, getEventCoordinates } from "@dnd-kit/utilities";
import { type CSSProperties, type ReactNode, useContext, useEffect, useState } from "react";
import { addBackHandler } from "#app/navigation/backKey";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { appText } from "#app/translation/appText";
import "./SortableList.css";

/** A finger that moves further within the hold time scrolls. */
const HOLD = { delay: 200, tolerance: 10 };
const DROP = { duration: 240, easing: "ease" };
/** A dozen rows a second at the very edge: slow enough to let go at the right one. */
const SCROLL = { acceleration: 10, interval: 16 };

/** As if the app had left the screen: a drag that is under way can't be told otherwise. */
const cancelDrag = (): void => void dispatchEvent(new Event("visibilitychange"));

interface Rect {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** From the middle of the tile to the finger; a key has no place. */
function toFinger(event: Event | null, tile: Rect | null): { x: number; y: number } {
  const finger = event && getEventCoordinates(event);
  if (!finger || !tile) return { x: 0, y: 0 };
  return { x: finger.x - tile.left - tile.width / 2, y: finger.y - tile.top - tile.height / 2 };
}

const underFinger: Modifier = ({ activatorEvent, draggingNodeRect, transform }) => {
  const { x, y } = toFinger(activatorEvent, draggingNodeRect);
  return { ...transform, x: transform.x + x, y: transform.y + y };
};
const upAndDown: Modifier = ({ transform }) => ({ ...transform, x: 0 });

const GRID = { strategy: rectSortingStrategy, modifiers: [underFinger], makeWay: 400 };
const LIST = { strategy: verticalListSortingStrategy, modifiers: [upAndDown], makeWay: 240 };

interface TileProps {
  id: string;
  makeWay: number;
  children: ReactNode;
}

function Tile({ id, makeWay, children }: TileProps) {
  const { attributes, listeners, setNodeRef, transform, transition, isDragging } = useSortable({
    id,
    attributes: { roleDescription: appText("可排序") },
    transition: { duration: makeWay, easing: "var(--ease)" },
  });
  const style = { transform: CSS.Translate.toString(transform), transition, opacity: isDragging ? 0 : undefined };
  return (
    <div className="dragged" ref={setNodeRef} style={style} {...attributes} {...listeners}>
      {children}
    </div>
  );
}

interface DragOrderProps<T> {
  items: readonly T[];
  keyOf(item: T): string;
  /** What is said of it while it moves. */
  nameOf(item: T): string;
  /** Gets the items in their new order. */
  change(items: T[]): void;
  /** Several in a row; `className` lays them out. */
  isGrid?: boolean;
  className?: string;
  children(item: T): ReactNode;
}

/** Things that the user drags into order: held for a moment they rise, the others make way, and at its edge the page scrolls. */
export function SortableList<T>({
  items,
  keyOf,
  nameOf,
  change,
  isGrid = false,
  className,
  children,
}: DragOrderProps<T>) {
  const { strategy, modifiers, makeWay } = isGrid ? GRID : LIST;
  const [lifted, setLifted] = useState<{ item: T | undefined; style: CSSProperties }>();
  const sensors = useSensors(
    useSensor(TouchSensor, { activationConstraint: HOLD }),
    useSensor(MouseSensor, { activationConstraint: { distance: 5 } }),
    useSensor(KeyboardSensor, { coordinateGetter: sortableKeyboardCoordinates }),
  );
  const covered = useContext(CoveredContext);
  // Else what is held would still be dropped after the list has gone.
  useEffect(() => (covered ? undefined : cancelDrag), [covered]);
  const isHolding = lifted !== undefined;
  useEffect(() => {
    if (!isHolding) return undefined;
    // Escape puts back what is held, and would then lead back as well.
    const take = (event: KeyboardEvent) => event.key === "Escape" && event.preventDefault();
    addEventListener("keydown", take, true);
    // Added during the drag, so that it is called before the handler of the page. The list must stay open: if it closed
    // while scrolling at its edge, the scrolling would never stop.
    const removeBackHandler = addBackHandler(() => {
      cancelDrag();
      return true;
    });
    return () => {
      removeEventListener("keydown", take, true);
      removeBackHandler();
    };
  }, [isHolding]);
  const ids = items.map(keyOf);
  const placeOf = (id: unknown) => ids.indexOf(String(id));
  const itemOf = (id: unknown) => items[placeOf(id)];

  const lift = ({ active, activatorEvent }: DragStartEvent) => {
    // Not measured yet: what `active` knows of its place comes with the next paint.
    const tile = (activatorEvent.target as Element).closest(".dragged");
    const { x, y } = isGrid && tile ? toFinger(activatorEvent, tile.getBoundingClientRect()) : { x: 0, y: 0 };
    // It glides under the finger from where it stood.
    setLifted({ item: itemOf(active.id), style: { "--x": `${-x}px`, "--y": `${-y}px` } as CSSProperties });
  };
  const say = (id: unknown, text: string, place: number | "" = "") => {
    const item = itemOf(id);
    return item && nameOf(item) + text + place;
  };
  const announcements: Announcements = {
    // The place where it stands is told at once, as the first one that it is over.
    onDragStart: () => undefined,
    onDragOver: ({ active, over }) => (over ? say(active.id, appText("在位置"), placeOf(over.id) + 1) : undefined),
    onDragEnd: ({ active, over }) => say(active.id, appText("放在位置"), placeOf((over ?? active).id) + 1),
    onDragCancel: ({ active }) => say(active.id, appText("放回原位")),
  };
  const draggable = appText("按空格键拿起，按方向键移动，再按空格键放下，按Esc键取消");
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestCenter}
      modifiers={modifiers}
      autoScroll={SCROLL}
      accessibility={{ announcements, screenReaderInstructions: { draggable } }}
      onDragStart={lift}
      onDragCancel={() => setLifted(undefined)}
      onDragEnd={({ active, over }) => {
        setLifted(undefined);
        const [from, to] = [placeOf(active.id), placeOf(over?.id)];
        // The list may have changed meanwhile.
        if (from >= 0 && to >= 0 && from !== to) change(arrayMove([...items], from, to));
      }}
    >
      <SortableContext items={ids} strategy={strategy}>
        <div className={className}>
          {items.map((item) => (
            <Tile key={keyOf(item)} id={keyOf(item)} makeWay={makeWay}>
              {children(item)}
            </Tile>
          ))}
        </div>
      </SortableContext>
      <DragOverlay dropAnimation={matchMedia("(prefers-reduced-motion: reduce)").matches ? null : DROP}>
        {lifted?.item && (
          <div className="lifted" style={lifted.style}>
            {children(lifted.item)}
          </div>
        )}
      </DragOverlay>
    </DndContext>
  );
}
