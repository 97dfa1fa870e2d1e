import type { ReactNode } from "react";
import { appText } from "../../translation/appText";
import { RefreshView } from "../frames/RefreshView";
import type { PagedList } from "../hooks/usePagedList";
import { PullToRefresh } from "./PullToRefresh";

interface PagedListViewProps<T> {
  list: PagedList<T>;
  row(item: T, place: number): ReactNode;
  /** What stands there when the list is empty; without it, nothing. */
  emptyText?: string;
}

/** What there is to see of a list that comes page by page. */
export function PagedListView<T>({ list, row, emptyText }: PagedListViewProps<T>) {
  const { view, items, end, isRefreshing, refresh, retry, next } = list;
  if (view === "loading")
    return (
      <div className="none" role="status">
        <i className="turn" />
        <p>{appText("数据加载中")}</p>
      </div>
    );
  if (view === "failed") return <RefreshView text={appText("加载失败,点击重试")} refresh={retry} />;
  if (emptyText && items.length === 0) return <RefreshView text={emptyText} refresh={retry} />;
  return (
    <PullToRefresh isRefreshing={isRefreshing} refresh={refresh} reachEnd={next} contents={items}>
      {items.map(row)}
      {end === "more" && (
        <p className="foot">
          <i className="turn" />
          {appText("加载中")}
        </p>
      )}
    </PullToRefresh>
  );
}
