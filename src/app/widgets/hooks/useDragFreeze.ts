import { useReducer, useRef } from "react";

interface Held<V> {
  value: V;
  /** Set once the finger has let go: the news that were known then. The next ones take over. */
  until?: { news: unknown };
}

/**
 * Lets a view show what the finger chose instead of what the device reports, so that reports don't move things under
 * the finger. `news` says what counts as a new report; without it every new record does.
 */
export function useDragFreeze<V, R>(record: R, news: unknown = record) {
  const held = useRef<Held<V>>(undefined);
  const newest = useRef(news);
  newest.current = news;
  // For good: a moving curtain passes the opening from which the finger sent it off.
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
    /** The record to show: the one from before the drag while it lasts. */
    record: shown.current,
    /** What the finger chose, while that counts. */
    finger: value,
    drag: (next: V) => hold({ value: next }),
    /** Let go: the choice shows until the device reports. */
    release(choice: V) {
      if (held.current?.value === choice) hold({ value: choice, until: { news: newest.current } });
    },
    /** The choice came to nothing: back to what the device reports, unless the finger has chosen anew. */
    drop(choice: V) {
      if (held.current?.value === choice) hold(undefined);
    },
  };
}
