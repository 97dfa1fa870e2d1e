import { useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { Fail } from "#app/communication/rest/Fetch";
import { failureText } from "#app/communication/rest/failureText";
import { useIsMounted } from "./useIsMounted";
import { useOnMount } from "./useOnMount";

/** What stands where the list would be. */
interface StandIns {
  loadingText: string;
  /** It didn't come; a tap asks again. */
  failedText: string;
  /** It is empty; a tap asks again. Without it nothing stands there. */
  emptyText?: string;
}

/** What lists of one sort have in common. */
export interface PagedListPreset extends StandIns {
  /** How many items a full page has. */
  size: number;
  /** Waits before a request for the next page, and for the list anew (ms). */
  nextWait: number;
  refreshWait: number;
  /** Toasts, which may be empty: a refresh found nothing; nothing follows the last item. */
  noneText: string;
  noMoreText: string;
}

interface PagedListOptions<T> extends PagedListPreset {
  /** Asks for one page; pages count from 1. */
  load(page: number, size: number, ok: (items: T[]) => void, fail: Fail): void;
  /** What else is done when the list was opened or renewed; a refresh tells its user by itself. */
  opened?(items: T[]): void;
  /** Tells items apart. When one came on top meanwhile, the next page begins with the last item of this one. */
  keyOf?(item: T): unknown;
  /** A next page that failed is asked for again when the end is reached once more. */
  retriesNext?: boolean;
  /** Whether a page of so many items is the last. Without it only a first one that isn't full, or an empty one, is. */
  isLast?(count: number, size: number): boolean;
  /** Whatever fails takes the place of the rows on screen. */
  failsWhole?: boolean;
  /** Who scrolls to the end of a list that has ended is told so. */
  tellsEnd?: boolean;
}

interface Shown<T> {
  view: "loading" | "failed" | "list";
  items: readonly T[];
  /** What follows the last item: perhaps another page, one that failed, or nothing. */
  end: "more" | "failed" | "none";
}

export interface PagedList<T> extends Shown<T> {
  standIns: StandIns;
  isRefreshing: boolean;
  /** Begins anew with the first page, at once. */
  open(): void;
  /** Loads whatever pages are there, at once, and leaves the reader where he is. */
  renew(): void;
  /** The same a moment later; then always calls `done`, unless the list has closed. */
  reload(done: () => void): void;
  refresh(): void;
  /** The same for who sees no list. */
  retry(): void;
  /** `isScrolled`: a finger has just brought the end in view. */
  next(isScrolled?: boolean): void;
  /** Everything was deleted. */
  clear(): void;
}

function joined<T>(items: readonly T[], more: T[], keyOf: (item: T) => unknown = (item) => item): readonly T[] {
  const known = new Set(items.map(keyOf));
  return [...items, ...more.filter((item) => !known.has(keyOf(item)))];
}

/** A list that the cloud gives page by page. It loads when it opens; what comes after it has closed changes nothing. */
export function usePagedList<T>(options: PagedListOptions<T>): PagedList<T> {
  const [shown, setShown] = useState<Shown<T>>({ view: "loading", items: [], end: "none" });
  const [isRefreshing, setRefreshing] = useState(false);
  const newest = useRef(options);
  newest.current = options;
  const { size: pageSize, nextWait, refreshWait, noneText, noMoreText } = options;
  const isOpen = useIsMounted();
  const page = useRef(1);
  /** How often the whole list was asked for, and the last of these that counts: what was asked earlier is out of date. */
  const asked = useRef(0);
  const settled = useRef(0);
  /** Goes up whenever the list has come anew or was emptied: a next page that was asked for before doesn't follow it. */
  const edition = useRef(0);
  /** The edition whose next page is under way. */
  const extended = useRef<number>(undefined);
  /** The edition whose end a finger has looked for: only then it is told. */
  const scrolled = useRef<number>(undefined);

  const empty = (view: Shown<T>["view"]) => {
    edition.current++;
    page.current = 1;
    setShown({ view, items: [], end: "none" });
  };
  /** A failure leaves the rows that are on screen, unless the list says otherwise. */
  const withFailure = (before: Shown<T>): Shown<T> =>
    before.items.length > 0 && !newest.current.failsWhole ? before : { ...before, view: "failed" };
  const isLast = (count: number, size: number) => newest.current.isLast?.(count, size) ?? count < size;
  const later = (wait: number, act: () => void) => setTimeout(() => isOpen.current && act(), wait);

  const loadAll = (pages: number, arrived = (_items: T[]) => {}, done = () => {}) => {
    asked.current++;
    const own = asked.current;
    const size = pages * pageSize;
    const settle = (act: () => void) => {
      done();
      if (!isOpen.current || own <= settled.current) return;
      settled.current = own;
      setRefreshing(false);
      act();
    };
    newest.current.load(
      1,
      size,
      (items) =>
        settle(() => {
          edition.current++;
          page.current = pages;
          setShown({ view: "list", items, end: isLast(items.length, size) ? "none" : "more" });
          arrived(items);
        }),
      (failure) =>
        settle(() => {
          setShown(withFailure);
          toastShow(failureText(failure));
        }),
    );
  };
  const read = (items: T[]) => newest.current.opened?.(items);

  const open = () => {
    empty("loading");
    loadAll(1, read);
  };

  const refresh = () => {
    setRefreshing(true);
    later(refreshWait, () => loadAll(1, (items) => items.length === 0 && toastShow(noneText)));
  };

  /** Adds the next page to the edition that it was asked for. */
  const extend = (own: number) => {
    const settle = (act: () => void) => {
      if (!isOpen.current || own !== edition.current) return;
      extended.current = undefined;
      act();
    };
    const endWith = (end: Shown<T>["end"], text: string) => {
      setShown((before) => ({ ...before, end }));
      toastShow(text);
    };
    newest.current.load(
      page.current + 1,
      pageSize,
      (items) =>
        settle(() => {
          if (items.length === 0) return endWith("none", scrolled.current === own ? noMoreText : "");
          page.current++;
          const end = newest.current.isLast?.(items.length, pageSize) ? "none" : "more";
          setShown((before) => ({ ...before, end, items: joined(before.items, items, newest.current.keyOf) }));
        }),
      (failure) =>
        settle(() => {
          endWith(newest.current.retriesNext ? "failed" : "none", failureText(failure));
          setShown(withFailure);
        }),
    );
  };
  const next = (isScrolled = false) => {
    const own = edition.current;
    if (isScrolled) scrolled.current = own;
    if (shown.end === "none") {
      if (isScrolled && newest.current.tellsEnd) toastShow(noMoreText);
      return;
    }
    if (extended.current === own) return;
    extended.current = own;
    setShown((before) => ({ ...before, end: "more" }));
    later(nextWait, () => own === edition.current && extend(own));
  };

  useOnMount(open);

  return {
    ...shown,
    standIns: options,
    isRefreshing,
    open,
    renew: () => loadAll(page.current, read),
    reload: (done) => later(nextWait, () => loadAll(page.current, undefined, done)),
    refresh,
    retry() {
      empty("loading");
      refresh();
    },
    next,
    clear() {
      settled.current = asked.current;
      setRefreshing(false);
      empty("list");
    },
  };
}
