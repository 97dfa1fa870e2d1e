import { toastShow } from "#app/base/toast";
import { type Announcement, getSystemMessage } from "#app/communication/requests/DeviceRequests";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { usePagedList } from "#app/widgets/hooks/usePagedList";
import { messageListPreset } from "#app/widgets/lists/messageListPreset";
import { PagedListView } from "#app/widgets/lists/PagedListView";
import { openSystemMessage } from "./openSystemMessage";
import "./message.css";

/** Announcements to all users. */
export function SystemMessagePage({ navigator }: PageProps) {
  const list = usePagedList<Announcement>({
    ...messageListPreset(),
    load: (page, size, ok, fail) => getSystemMessage(page, size, (reply) => ok(reply.list), fail),
    opened(items) {
      if (items.length === 0) toastShow(appText("暂无消息"));
    },
    retriesNext: true,
  });
  useAppEvent("onPressNotification", list.open);
  const show = (data: Announcement) => openSystemMessage(navigator, { data });
  return (
    <div className="settings messages">
      <TitleView title={appText("系统消息")} navigator={navigator} isShowMenu={false} />
      <PagedListView
        list={list}
        row={(message, index) => (
          <button type="button" className="lined announcement" key={index} onClick={() => show(message)}>
            <small>{String(message.createTime ?? "").slice(0, 11)}</small>
            <b className="twolines">{message.title}</b>
          </button>
        )}
      />
    </div>
  );
}
