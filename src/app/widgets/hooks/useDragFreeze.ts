import { useReducer, useRef } from "react";

interface Dragged<V> {
  value: V;
  /** Set on release, with the `reportMarker` at that time. Once that changes, the reported value is shown again. */
  released?: { reportMarker: unknown };
}

/**
 * Shows the dragged value instead of the reported one, so that reports don't move the control under the user's finger.
 * A change of `reportMarker` means a new report; it defaults to the record.
 */
export function useDragFreeze<V, R>(record: R, reportMarker: unknown = record) {
  const dragged = useRef<Dragged<V>>(undefined);
  const latestMarker = useRef(reportMarker);
  latestMarker.current = reportMarker;
  // Removed, not only hidden: a moving curtain passes its opening at the release, and the marker would match again.
  if (dragged.current?.released && dragged.current.released.reportMarker !== reportMarker) dragged.current = undefined;
  const { value, released } = dragged.current ?? {};
  const shownRecord = useRef(record);
  if (!dragged.current || released) shownRecord.current = record;
  const [, rerender] = useReducer((count: number) => count + 1, 0);

  const setDragged = (state: Dragged<V> | undefined) => {
    dragged.current = state;
    rerender();
  };
  return {
    /** The record to show. During a drag, the one from before it. */
    record: shownRecord.current,
    /** The dragged value, `undefined` if the reported one is valid. */
    draggedValue: value,
    drag: (choice: V) => setDragged({ value: choice }),
    /** On release: shows the value until the device reports. */
    release(choice: V) {
      if (dragged.current?.value === choice)
        setDragged({ value: choice, released: { reportMarker: latestMarker.current } });
    },
    /** After a failure: shows the reported value again, unless the user has selected another one since. */
    drop(choice: V) {
      if (dragged.current?.value === choice) setDragged(undefined);
    },
  };
}
