import type { ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { RefreshView } from "../frames/RefreshView";
import { WaitingView } from "../frames/WaitingView";
import type { PagedList } from "../hooks/usePagedList";
import { PullToRefresh } from "./PullToRefresh";

interface PagedListViewProps<T> {
  list: PagedList<T>;
  row(item: T, place: number): ReactNode;
  /** What the rows lie in, where they aren't simply below each other. */
  className?: string;
  /** So many screens before the last row the next page is asked for. */
  ahead?: number;
}

/** What there is to see of a list that comes page by page. */
export function PagedListView<T>({ list, row, className, ahead }: PagedListViewProps<T>) {
  const { view, items, end, isRefreshing, refresh, retry, next } = list;
  const { loadingText, failedText, emptyText } = list.standIns;
  if (view === "loading") return <WaitingView text={loadingText} />;
  if (view === "failed") return <RefreshView text={failedText} refresh={retry} />;
  if (emptyText && items.length === 0) return <RefreshView text={emptyText} refresh={retry} />;
  return (
    <PullToRefresh isRefreshing={isRefreshing} refresh={refresh} reachEnd={next} contents={items} ahead={ahead}>
      {className ? <div className={className}>{items.map(row)}</div> : items.map(row)}
      {end === "more" && (
        <p className="foot">
          <i className="turn" />
          {appText("加载中")}
        </p>
      )}
    </PullToRefresh>
  );
}
