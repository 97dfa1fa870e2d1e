import { appText } from "#app/translation/appText";
import type { PagedListPreset } from "../hooks/usePagedList";

/** Page size, delays and texts for lists of messages from the cloud. */
export const messageListPreset = (): PagedListPreset => ({
  size: 10,
  nextWait: 1000,
  refreshWait: 2000,
  loadingText: appText("数据加载中"),
  failedText: appText("加载失败,点击重试"),
  noneText: appText("暂无消息"),
  noMoreText: appText("无更多消息"),
});
