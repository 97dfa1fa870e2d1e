import { useEffect, useRef, useState } from "react";
import { toastShow } from "../base/toast";
import type { Fail } from "../communication/Fetch";
import { failureText } from "../communication/failureText";
import { appText } from "../translation/appText";

const PAGE_SIZE = 10;
/** Waits before a request (ms). */
const NEXT = 1000;
const REFRESH = 2000;

interface PagedListOptions<T> {
  /** Asks for one page; pages count from 1. */
  load(page: number, size: number, ok: (items: T[]) => void, fail: Fail): void;
  /** What else the first page is good for; a refresh doesn't count. */
  opened?(items: T[]): void;
  /** A next page that failed is asked for again when the end is reached once more. */
  retriesNext?: boolean;
}

interface Shown<T> {
  view: "loading" | "failed" | "list";
  items: readonly T[];
  /** What follows the last item: perhaps another page, one that failed, or nothing. */
  end: "more" | "failed" | "none";
}

export interface PagedList<T> extends Shown<T> {
  isRefreshing: boolean;
  /** Loads the first page, at once. */
  open(): void;
  refresh(): void;
  /** The same for who sees no list. */
  retry(): void;
  next(): void;
  /** Loads again, a moment later, whatever pages are there; then always calls `done`, unless the list has closed. */
  reload(done: () => void): void;
  /** Everything was deleted. */
  clear(): void;
}

/** A list that the cloud gives page by page. It loads when it opens; what comes after it has closed changes nothing. */
export function usePagedList<T>(options: PagedListOptions<T>): PagedList<T> {
  const [shown, setShown] = useState<Shown<T>>({ view: "loading", items: [], end: "none" });
  const [isRefreshing, setRefreshing] = useState(false);
  const newest = useRef(options);
  newest.current = options;
  const isOpen = useRef(true);
  const page = useRef(1);
  /** Goes up whenever the whole list is asked for or deleted: answers to what was asked before are out of date. */
  const edition = useRef(0);
  /** The edition whose next page is under way. */
  const extended = useRef<number>(undefined);

  const later = (wait: number, act: () => void) => setTimeout(() => isOpen.current && act(), wait);
  const isCurrent = (own: number) => isOpen.current && own === edition.current;

  /** `keepsRows`: a failure leaves the rows that are on screen. */
  const loadAll = (pages: number, keepsRows: boolean, arrived: (items: T[]) => void, done = () => {}) => {
    edition.current++;
    const own = edition.current;
    const settle = (act: () => void) => {
      done();
      if (!isCurrent(own)) return;
      setRefreshing(false);
      act();
    };
    newest.current.load(
      1,
      pages * PAGE_SIZE,
      (items) =>
        settle(() => {
          page.current = pages;
          arrived(items);
        }),
      (failure) =>
        settle(() => {
          setShown((before) => {
            const hasRows = before.view === "list" && before.items.length > 0;
            return keepsRows && hasRows ? before : { ...before, view: "failed" };
          });
          toastShow(failureText(failure));
        }),
    );
  };

  const showFirst = (items: T[]) => setShown({ view: "list", items, end: items.length < PAGE_SIZE ? "none" : "more" });

  const open = () =>
    loadAll(1, false, (items) => {
      showFirst(items);
      newest.current.opened?.(items);
    });

  const refresh = () => {
    setRefreshing(true);
    later(REFRESH, () =>
      loadAll(1, true, (items) => {
        showFirst(items);
        if (items.length === 0) toastShow(appText("暂无消息"));
      }),
    );
  };

  const next = () => {
    const own = edition.current;
    if (shown.end === "none" || extended.current === own) return;
    extended.current = own;
    setShown((before) => ({ ...before, end: "more" }));
    const settle = (act: () => void) => {
      if (!isCurrent(own)) return;
      extended.current = undefined;
      act();
    };
    const endWith = (end: Shown<T>["end"], text: string) => {
      setShown((before) => ({ ...before, end }));
      toastShow(text);
    };
    later(NEXT, () => {
      if (!isCurrent(own)) return;
      newest.current.load(
        page.current + 1,
        PAGE_SIZE,
        (items) =>
          settle(() => {
            if (items.length === 0) return endWith("none", appText("无更多消息"));
            page.current++;
            setShown((before) => ({ ...before, items: [...before.items, ...items] }));
          }),
        (failure) => settle(() => endWith(newest.current.retriesNext ? "failed" : "none", failureText(failure))),
      );
    });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: once
  useEffect(() => {
    isOpen.current = true;
    open();
    return () => {
      isOpen.current = false;
    };
  }, []);

  return {
    ...shown,
    isRefreshing,
    open,
    refresh,
    retry() {
      setShown((before) => ({ ...before, view: "loading" }));
      refresh();
    },
    next,
    reload: (done) =>
      later(NEXT, () =>
        loadAll(
          page.current,
          true,
          (items) => setShown(({ end }) => ({ view: "list", items, end: items.length < PAGE_SIZE ? "none" : end })),
          done,
        ),
      ),
    clear() {
      edition.current++;
      page.current = 1;
      setRefreshing(false);
      setShown({ view: "list", items: [], end: "none" });
    },
  };
}
