import { useReducer, useRef } from "react";

interface Held<V> {
  value: V;
  /** Set on release: the `news` at that time. Once they change, the reported value is shown again. */
  until?: { news: unknown };
}

/**
 * Shows the dragged value instead of the reported one, so that reports don't move the control under the user's finger.
 * A report is new if `news` changes; defaults to the record.
 */
export function useDragFreeze<V, R>(record: R, news: unknown = record) {
  const held = useRef<Held<V>>(undefined);
  const newest = useRef(news);
  newest.current = news;
  // Removed, not only hidden: a moving curtain passes the opening that it had on release, and `news` would match again.
  if (held.current?.until && held.current.until.news !== news) held.current = undefined;
  const { value, until } = held.current ?? {};
  const shown = useRef(record);
  if (!held.current || until) shown.current = record;
  const [, repaint] = useReducer((count: number) => count + 1, 0);

  const hold = (next: Held<V> | undefined) => {
    held.current = next;
    repaint();
  };
  return {
    /** The record to show. During a drag, the one from before it. */
    record: shown.current,
    /** The dragged value, `undefined` if the reported one is valid. */
    finger: value,
    drag: (next: V) => hold({ value: next }),
    /** On release: shows the value until the device reports. */
    release(choice: V) {
      if (held.current?.value === choice) hold({ value: choice, until: { news: newest.current } });
    },
    /** After a failure: shows the reported value again, unless the user has selected another one since. */
    drop(choice: V) {
      if (held.current?.value === choice) hold(undefined);
    },
  };
}
