import { useState } from "react";
import { asString } from "#app/base/asString";
import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { usePagedList } from "#app/widgets/hooks/usePagedList";
import type { MusicList } from "./musicLists";

/**
 * Returns the records of a reply, `undefined` if it has no list. Each gets its index as `key`, which is also stored
 * with songs.
 */
function recordsOf({ field, group, isOptional }: MusicList, arg: Fields): Fields[] | undefined {
  if (!Array.isArray(arg[field]) && !isOptional) return undefined;
  const found = recordsIn(arg[field]);
  const records = group ? found.flatMap((one) => recordsIn(one[group])) : found;
  return records.map((record, key) => ({ ...record, key }));
}

/** Loads a list page by page. `hasNone` is true if the host has replied, but has no such list. */
export function useMusicList(kind: MusicList, item: Fields, roomId: string) {
  const [hasNone, setNone] = useState(false);
  const isLocal = kind.play?.source === "localMusic";
  const list = usePagedList<Fields>({
    size: kind.size ?? 1,
    isLast: kind.isLast ?? (() => true),
    tellsEnd: kind.size !== undefined,
    nextWait: 0,
    refreshWait: 0,
    loadingText: appText("加载中"),
    // A host without own songs causes the same error as one that doesn't reply.
    failedText: appText(isLocal ? "暂无数据" : "加载失败，点击重试"),
    emptyText: isLocal ? appText("暂无数据") : undefined,
    noneText: "",
    noMoreText: appText("无更多数据"),
    retriesNext: true,
    failsWhole: !isLocal,
    load(page, size, ok, fail) {
      const id = kind.id === undefined ? "" : item[kind.id];
      // Without an id the page keeps showing that it is loading.
      if (id === undefined || id === null) return;
      kind.fetch({ item, id: asString(id), roomId, page, from: (page - 1) * size }, (isDone, arg) => {
        const records = isDone && isRecord(arg) ? recordsOf(kind, arg) : undefined;
        setNone(isDone && !records && !isLocal);
        if (records) ok(records);
        else fail("");
      });
    },
  });
  const isWaiting = kind.showsEmptyAsLoading && list.view === "list" && list.items.length === 0;
  return { list: isWaiting ? { ...list, view: "loading" as const } : list, hasNone: hasNone && list.view === "failed" };
}
