import { useState } from "react";
import { toastShow } from "#app/base/toast";
import type { AlarmMessage, AlarmMessagePage } from "#app/communication/requests/alarmMessagePage";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { usePagedList } from "#app/widgets/hooks/usePagedList";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { messageListPreset } from "#app/widgets/lists/messageListPreset";

interface AlarmRequests {
  load(page: number, size: number, ok: Ok<AlarmMessagePage>, fail: Fail): void;
  clear(ok: Ok, fail: Fail): void;
}

/** Returns a key for an alarm. Alarms from the cloud may have no id. */
export const alarmKey = ({ id, time, content }: AlarmMessage): string => String(id ?? `${time} ${content}`);

/**
 * Paged list of alarms, newest first, that can be cleared. Render `views`: the confirmation dialog and the loading
 * overlay.
 */
export function useAlarmList({ load, clear }: AlarmRequests) {
  const { sendRequest, loadingOverlay } = useRequest();
  const [isClearing, setClearing] = useState(false);
  const list = usePagedList<AlarmMessage>({
    ...messageListPreset(),
    emptyText: appText("暂无消息,点击刷新"),
    load: (page, size, ok, fail) => load(page, size, ({ alarmInfoList }) => ok(alarmInfoList), fail),
    keyOf: alarmKey,
  });
  useAppEvent("onPressNotification", list.open);
  // Listed alarms are marked as read, so the list must contain the newest ones.
  useAppEvent("receiveMessage", list.renew);

  const askToClear = () => {
    if (list.view === "list" && list.items.length === 0) toastShow(appText("消息已经被清空了"));
    else setClearing(true);
  };
  const clearAll = () => {
    setClearing(false);
    sendRequest({ title: appText("正在清空"), send: clear, okToast: appText("清空成功"), done: list.clear });
  };
  const views = (
    <>
      <AlertView
        visible={isClearing}
        tipMessage={appText("是否清空消息列表")}
        okButtonAction={clearAll}
        cancleButtonAction={() => setClearing(false)}
      />
      {loadingOverlay}
    </>
  );
  return { list, sendRequest, askToClear, views };
}
