import { useEffect, useReducer, useRef } from "react";

/** One for each kind of view: while a finger drags in one of them, all keep showing what they showed. */
export interface Freeze {
  on: boolean;
}

interface Held<V> {
  value: V;
  /** Set once the finger has let go: the news that were known then. The next ones take over. */
  until?: { news: unknown };
}

/**
 * Lets a view show what the finger chose instead of what the device reports, so that reports don't move things under
 * the finger. `news` says what counts as a new report; without it every new record does.
 */
export function useDragFreeze<V, R>(freeze: Freeze, record: R, news: unknown = record) {
  const held = useRef<Held<V>>(undefined);
  const newest = useRef(news);
  newest.current = news;
  const shown = useRef(record);
  if (!freeze.on) shown.current = record;
  const [, repaint] = useReducer((count: number) => count + 1, 0);

  const hold = (next: Held<V> | undefined) => {
    held.current = next;
    freeze.on = next !== undefined && !next.until;
    repaint();
  };
  // A view that closes in the middle of a drag must not leave the others frozen.
  useEffect(
    () => () => {
      if (held.current && !held.current.until) freeze.on = false;
    },
    [freeze],
  );
  const { value, until } = held.current ?? {};
  return {
    /** The record to show: the one from before the drag while it lasts. */
    record: shown.current,
    /** What the finger chose, while that counts. */
    finger: !until || until.news === news ? value : undefined,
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
