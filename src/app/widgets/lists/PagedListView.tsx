import type { ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { RefreshView } from "../frames/RefreshView";
import { WaitingView } from "../frames/WaitingView";
import type { PagedList } from "../hooks/usePagedList";
import { PullToRefresh } from "./PullToRefresh";

interface PagedListViewProps<T> {
  list: PagedList<T>;
  row(item: T, index: number): ReactNode;
  /** Class of an element around the rows. Only needed for a special layout. */
  className?: string;
  /** Loads the next page this many screen heights before the last row. */
  ahead?: number;
}

/** Renders the list of `usePagedList`, or what is shown while it loads, has failed or is empty. */
export function PagedListView<T>({ list, row, className, ahead }: PagedListViewProps<T>) {
  const { view, items, end, isRefreshing, refresh, retry, next } = list;
  const { loadingText, failedText, emptyText } = list.standIns;
  if (view === "loading") return <WaitingView text={loadingText} />;
  if (view === "failed") return <RefreshView text={failedText} refresh={retry} />;
  if (emptyText && items.length === 0) return <RefreshView text={emptyText} refresh={retry} />;
  return (
    <PullToRefresh isRefreshing={isRefreshing} refresh={refresh} reachEnd={next} contents={items} ahead={ahead}>
      {className ? <div className={className}>{items.map(row)}</div> : items.map(row)}
      {(end === "more" || end === "loading") && (
        <p className={end === "loading" ? "foot turning" : "foot"}>
          <i className="turn" />
          {appText("加载中")}
        </p>
      )}
    </PullToRefresh>
  );
}
