import { useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { Fail } from "#app/communication/rest/Fetch";
import { failureText } from "#app/communication/rest/failureText";
import { useIsMounted } from "./useIsMounted";
import { useOnMount } from "./useOnMount";

/** Texts that are shown instead of the list. */
interface StandIns {
  loadingText: string;
  /** Loading has failed; a tap tries again. */
  failedText: string;
  /** The list is empty; a tap loads it again. If omitted, nothing is shown. */
  emptyText?: string;
}

/** Options that lists of the same kind share. */
export interface PagedListPreset extends StandIns {
  /** Number of items on a full page. */
  size: number;
  /** Delays (ms) before the next page is loaded, and before the list is refreshed. */
  nextWait: number;
  refreshWait: number;
  /** Toasts, "" for none: after a refresh without items, and at the end of the list. */
  noneText: string;
  noMoreText: string;
}

interface PagedListOptions<T> extends PagedListPreset {
  /** Loads one page; the first is 1. */
  load(page: number, size: number, ok: (items: T[]) => void, fail: Fail): void;
  /** Called when the list was opened or renewed. Not after a refresh, which itself reports an empty list. */
  opened?(items: T[]): void;
  /**
   * Identifies items, to skip duplicates: if an item was added at the top since, the next page starts with the last
   * item of this one.
   */
  keyOf?(item: T): unknown;
  /** If the next page has failed, loads it again when the user reaches the end once more. */
  retriesNext?: boolean;
  /** Whether a page with `count` items is the last. By default, an empty page is, or a first page that isn't full. */
  isLast?(count: number, size: number): boolean;
  /** A failure always replaces the rows on screen. */
  failsWhole?: boolean;
  /** Shows `noMoreText` each time the user scrolls to the end of the last page. */
  tellsEnd?: boolean;
}

interface Shown<T> {
  view: "loading" | "failed" | "list";
  items: readonly T[];
  /** After the last item: maybe another page, a page that is loading or has failed, or nothing. */
  end: "more" | "loading" | "failed" | "none";
}

export interface PagedList<T> extends Shown<T> {
  standIns: StandIns;
  isRefreshing: boolean;
  /** Loads the first page again, without a delay. */
  open(): void;
  /** Loads all current pages again, without a delay. Keeps the scroll position. */
  renew(): void;
  /**
   * Like `renew`, but after `nextWait` and without calling `opened`. Then always calls `done`, unless the list has
   * closed.
   */
  reload(done: () => void): void;
  refresh(): void;
  /** Like `refresh`, while no list is shown. */
  retry(): void;
  /** Loads the next page, if there is one. `isScrolled`: the user has just scrolled to the end. */
  next(isScrolled?: boolean): void;
  /** Empties the list, after everything was deleted. */
  clear(): void;
}

function joined<T>(items: readonly T[], added: T[], keyOf: (item: T) => unknown = (item) => item): readonly T[] {
  const knownKeys = new Set(items.map(keyOf));
  return [...items, ...added.filter((item) => !knownKeys.has(keyOf(item)))];
}

/** A list that is loaded from the cloud page by page, starting on mount. Replies after it has closed are ignored. */
export function usePagedList<T>(options: PagedListOptions<T>): PagedList<T> {
  const [shown, setShown] = useState<Shown<T>>({ view: "loading", items: [], end: "none" });
  const [isRefreshing, setRefreshing] = useState(false);
  const latestOptions = useRef(options);
  latestOptions.current = options;
  const { size: pageSize, nextWait, refreshWait, noneText, noMoreText } = options;
  const isOpen = useIsMounted();
  const page = useRef(1);
  /** Number of requests for the whole list, and the latest with a reply: replies to earlier ones are stale. */
  const lastRequest = useRef(0);
  const lastReply = useRef(0);
  /** Increased whenever the list was loaded again or emptied: a next page that was requested before is ignored then. */
  const edition = useRef(0);
  /** The edition whose next page is loading. */
  const loadingEdition = useRef<number>(undefined);
  /** The edition whose end the user has scrolled to: only then a toast reports the end. */
  const scrolledEdition = useRef<number>(undefined);

  const empty = (view: Shown<T>["view"]) => {
    edition.current++;
    page.current = 1;
    setShown({ view, items: [], end: "none" });
  };
  /** A failure keeps the rows on screen, unless `failsWhole` is set. */
  const withFailure = (previous: Shown<T>): Shown<T> =>
    previous.items.length > 0 && !latestOptions.current.failsWhole ? previous : { ...previous, view: "failed" };
  const isLast = (count: number, size: number) => latestOptions.current.isLast?.(count, size) ?? count < size;
  const delay = (wait: number, act: () => void) => setTimeout(() => isOpen.current && act(), wait);

  const loadAll = (pages: number, arrived = (_items: T[]) => {}, done = () => {}) => {
    lastRequest.current++;
    const request = lastRequest.current;
    const size = pages * pageSize;
    const finish = (act: () => void) => {
      done();
      if (!isOpen.current || request <= lastReply.current) return;
      lastReply.current = request;
      setRefreshing(false);
      act();
    };
    latestOptions.current.load(
      1,
      size,
      (items) =>
        finish(() => {
          edition.current++;
          page.current = pages;
          setShown({ view: "list", items, end: isLast(items.length, size) ? "none" : "more" });
          arrived(items);
        }),
      (failure) =>
        finish(() => {
          setShown(withFailure);
          toastShow(failureText(failure));
        }),
    );
  };
  const read = (items: T[]) => latestOptions.current.opened?.(items);

  const open = () => {
    empty("loading");
    loadAll(1, read);
  };

  const refresh = () => {
    setRefreshing(true);
    delay(refreshWait, () => loadAll(1, (items) => items.length === 0 && toastShow(noneText)));
  };

  /** Loads the next page and adds it, unless the edition has changed since. */
  const extend = (requestedEdition: number) => {
    const finish = (act: () => void) => {
      if (!isOpen.current || requestedEdition !== edition.current) return;
      loadingEdition.current = undefined;
      act();
    };
    const endWith = (end: Shown<T>["end"], text: string) => {
      setShown((previous) => ({ ...previous, end }));
      toastShow(text);
    };
    latestOptions.current.load(
      page.current + 1,
      pageSize,
      (items) =>
        finish(() => {
          if (items.length === 0)
            return endWith("none", scrolledEdition.current === requestedEdition ? noMoreText : "");
          page.current++;
          const end = latestOptions.current.isLast?.(items.length, pageSize) ? "none" : "more";
          setShown((previous) => ({
            ...previous,
            end,
            items: joined(previous.items, items, latestOptions.current.keyOf),
          }));
        }),
      (failure) =>
        finish(() => {
          endWith("failed", failureText(failure));
          setShown(withFailure);
        }),
    );
  };
  const next = (isScrolled = false) => {
    const currentEdition = edition.current;
    if (isScrolled) scrolledEdition.current = currentEdition;
    if (shown.end === "none" || (shown.end === "failed" && !latestOptions.current.retriesNext)) {
      if (isScrolled && latestOptions.current.tellsEnd) toastShow(noMoreText);
      return;
    }
    if (loadingEdition.current === currentEdition) return;
    loadingEdition.current = currentEdition;
    setShown((previous) => ({ ...previous, end: "loading" }));
    delay(nextWait, () => currentEdition === edition.current && extend(currentEdition));
  };

  useOnMount(open);

  return {
    ...shown,
    standIns: options,
    isRefreshing,
    open,
    renew: () => loadAll(page.current, read),
    reload: (done) => delay(nextWait, () => loadAll(page.current, undefined, done)),
    refresh,
    retry() {
      empty("loading");
      refresh();
    },
    next,
    clear() {
      lastReply.current = lastRequest.current;
      setRefreshing(false);
      empty("list");
    },
  };
}
