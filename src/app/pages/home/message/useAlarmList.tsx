import { useState } from "react";
import { toastShow } from "#app/base/toast";
import type { AlarmMessage, AlarmPage } from "#app/communication/requests/alarmPage";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { usePagedList } from "#app/widgets/hooks/usePagedList";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { messageListPreset } from "#app/widgets/lists/messageListPreset";

interface AlarmRequests {
  load(page: number, size: number, ok: Ok<AlarmPage>, fail: Fail): void;
  clear(ok: Ok, fail: Fail): void;
}

/** The cloud may give them no id. */
export const alarmKey = ({ id, time, content }: AlarmMessage): string => String(id ?? `${time} ${content}`);

/** Alarms, newest first, that can be cleared at once; `views` are what the page asks and says meanwhile. */
export function useAlarmList({ load, clear }: AlarmRequests) {
  const { ask, cover } = useRequest();
  const [isClearing, setClearing] = useState(false);
  const list = usePagedList<AlarmMessage>({
    ...messageListPreset(),
    emptyText: appText("暂无消息,点击刷新"),
    load: (page, size, ok, fail) => load(page, size, ({ alarmInfoList }) => ok(alarmInfoList), fail),
    keyOf: alarmKey,
  });
  useAppEvent("onPressNotification", list.open);
  // What is on screen counts as read, so it must show what came meanwhile.
  useAppEvent("receiveMessage", list.renew);

  const askToClear = () => {
    if (list.view === "list" && list.items.length === 0) toastShow(appText("消息已经被清空了"));
    else setClearing(true);
  };
  const clearAll = () => {
    setClearing(false);
    ask({ title: appText("正在清空"), send: clear, okToast: appText("清空成功"), done: list.clear });
  };
  const views = (
    <>
      <AlertView
        visible={isClearing}
        tipMessage={appText("是否清空消息列表")}
        okButtonAction={clearAll}
        cancleButtonAction={() => setClearing(false)}
      />
      {cover}
    </>
  );
  return { list, ask, askToClear, views };
}
