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

/** A touch that moves farther (px) within this time (ms) scrolls instead of dragging. */
const TOUCH_ACTIVATION = { delay: 200, tolerance: 10 };
const DROP_ANIMATION = { duration: 240, easing: "ease" };
/** Scrolls about 12 rows per second at the very edge: slow enough to release at the right one. */
const AUTO_SCROLL = { acceleration: 10, interval: 16 };

/** An alarm may move the list during a drag: measures the tiles again while the pointer moves, at this interval (ms). */
const MEASURING = { droppable: { frequency: 200 } };

/** Cancels a drag. The library has no function for this, but cancels when the app leaves the screen. */
const cancelDrag = (): void => void dispatchEvent(new Event("visibilitychange"));

interface Rect {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Returns the offset of the pointer from the center of the tile. It is 0 for a key, which has no position. */
function offsetToPointer(event: Event | null, tile: Rect | null): { x: number; y: number } {
  const pointer = event && getEventCoordinates(event);
  if (!pointer || !tile) return { x: 0, y: 0 };
  return { x: pointer.x - tile.left - tile.width / 2, y: pointer.y - tile.top - tile.height / 2 };
}

const centerOnPointer: Modifier = ({ activatorEvent, draggingNodeRect, transform }) => {
  const { x, y } = offsetToPointer(activatorEvent, draggingNodeRect);
  return { ...transform, x: transform.x + x, y: transform.y + y };
};
const verticalOnly: Modifier = ({ transform }) => ({ ...transform, x: 0 });

const GRID = { strategy: rectSortingStrategy, modifiers: [centerOnPointer], makeWay: 400 };
const LIST = { strategy: verticalListSortingStrategy, modifiers: [verticalOnly], makeWay: 240 };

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

interface SortableListProps<T> {
  items: readonly T[];
  keyOf(item: T): string;
  /** Name of the item for screen readers, while it moves. */
  nameOf(item: T): string;
  /** Called with the items in their new order. */
  change(items: T[]): void;
  /** Allows several items per row. `className` sets the layout. */
  isGrid?: boolean;
  className?: string;
  children(item: T): ReactNode;
}

/** A list that the user sorts by dragging: a short hold lifts an item. At its edges, the page scrolls. */
export function SortableList<T>({
  items,
  keyOf,
  nameOf,
  change,
  isGrid = false,
  className,
  children,
}: SortableListProps<T>) {
  const { strategy, modifiers, makeWay } = isGrid ? GRID : LIST;
  const [lifted, setLifted] = useState<{ item: T | undefined; style: CSSProperties }>();
  const sensors = useSensors(
    useSensor(TouchSensor, { activationConstraint: TOUCH_ACTIVATION }),
    useSensor(MouseSensor, { activationConstraint: { distance: 5 } }),
    useSensor(KeyboardSensor, { coordinateGetter: sortableKeyboardCoordinates }),
  );
  const covered = useContext(CoveredContext);
  // Otherwise the dragged item would still be dropped after the list has closed.
  useEffect(() => (covered ? undefined : cancelDrag), [covered]);
  const isDragging = lifted !== undefined;
  useEffect(() => {
    if (!isDragging) return undefined;
    // Escape cancels the drag. Without `preventDefault`, it would also act as the back key.
    const onEscape = (event: KeyboardEvent) => event.key === "Escape" && event.preventDefault();
    addEventListener("keydown", onEscape, true);
    // Added during the drag, so that it is called before the handler of the page. The list must stay open: if it closed
    // while scrolling at its edge, the scrolling would never stop.
    const removeBackHandler = addBackHandler(() => {
      cancelDrag();
      return true;
    });
    return () => {
      removeEventListener("keydown", onEscape, true);
      removeBackHandler();
    };
  }, [isDragging]);
  const ids = items.map(keyOf);
  const indexOfId = (id: unknown) => ids.indexOf(String(id));
  const itemOf = (id: unknown) => items[indexOfId(id)];

  const startDrag = ({ active, activatorEvent }: DragStartEvent) => {
    // Measures the tile itself, because `active` only gets its position with the next render.
    const tile = (activatorEvent.target as Element).closest(".dragged");
    const { x, y } = isGrid && tile ? offsetToPointer(activatorEvent, tile.getBoundingClientRect()) : { x: 0, y: 0 };
    // Animates the item from its position to the pointer.
    setLifted({ item: itemOf(active.id), style: { "--x": `${-x}px`, "--y": `${-y}px` } as CSSProperties });
  };
  const announce = (id: unknown, text: string, position: number | "" = "") => {
    const item = itemOf(id);
    return item && nameOf(item) + text + position;
  };
  const announcements: Announcements = {
    // `onDragOver` immediately announces the initial position.
    onDragStart: () => undefined,
    onDragOver: ({ active, over }) =>
      over ? announce(active.id, appText("在位置"), indexOfId(over.id) + 1) : undefined,
    onDragEnd: ({ active, over }) => announce(active.id, appText("放在位置"), indexOfId((over ?? active).id) + 1),
    onDragCancel: ({ active }) => announce(active.id, appText("放回原位")),
  };
  const draggable = appText("按空格键拿起，按方向键移动，再按空格键放下，按Esc键取消");
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestCenter}
      modifiers={modifiers}
      autoScroll={AUTO_SCROLL}
      measuring={MEASURING}
      accessibility={{ announcements, screenReaderInstructions: { draggable } }}
      onDragStart={startDrag}
      onDragCancel={() => setLifted(undefined)}
      onDragEnd={({ active, over }) => {
        setLifted(undefined);
        const [from, to] = [indexOfId(active.id), indexOfId(over?.id)];
        // The list may have changed during the drag.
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
      <DragOverlay dropAnimation={matchMedia("(prefers-reduced-motion: reduce)").matches ? null : DROP_ANIMATION}>
        {lifted?.item && (
          <div className="lifted" style={lifted.style}>
            {children(lifted.item)}
          </div>
        )}
      </DragOverlay>
    </DndContext>
  );
}
