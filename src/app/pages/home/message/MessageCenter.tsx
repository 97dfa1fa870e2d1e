import { useEffect, useMemo, useState } from "react";
import { emit } from "#app/base/events";
import { parseRecord } from "#app/base/parseJson";
import { toastShow } from "#app/base/toast";
import type { AlarmMessage } from "#app/communication/requests/alarmMessagePage";
import { ClearMeaasgeCenterAlarm } from "#app/communication/requests/ClearMeaasgeCenterAlarm";
import { deleteAlarmList, getAlarmList, updateDevice } from "#app/communication/requests/DeviceRequests";
import { failureText } from "#app/communication/rest/failureText";
import type { PageProps } from "#app/navigation/screenRegistries";
import { isCameraMotion } from "#app/platform/isCameraMotion";
import { type ShownAlarm, shownAlarms } from "#app/platform/shownAlarms";
import { appText, textInContext } from "#app/translation/appText";
import { BottomSelectedModal } from "#app/widgets/dialogs/BottomSelectedModal";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { PagedListView } from "#app/widgets/lists/PagedListView";
import { AlarmRow } from "./AlarmRow";
import { markAlarmsSeen } from "./markAlarmsSeen";
import type { MessageCenterInputs } from "./openMessageCenter";
import { alarmKey, useAlarmList } from "./useAlarmList";
import "./message.css";

const PAUSES = [
  { title: "5小时后", push_delay_time: 18000 },
  { title: "2小时后", push_delay_time: 7200 },
  { title: "1小时后", push_delay_time: 3600 },
  { title: "30分钟后", push_delay_time: 1800 },
  { title: "10分钟后", push_delay_time: 600 },
];

/** The cloud may list an alarm this much later (ms) than it sends the notification. */
const LISTING_DELAY_MS = 60_000;

/** The alarms of the home or of one device, newest first. */
export function MessageCenter({ navigator, deviceKey, isHideClearBtn = false }: PageProps & MessageCenterInputs) {
  useModelEvents("device", "intercom");
  const [paused, setPaused] = useState<AlarmMessage>();
  const { list, sendRequest, askToClear, views } = useAlarmList({
    load: (page, size, ok, fail) => getAlarmList(page, size, deviceKey, ok, fail),
    clear: deleteAlarmList,
  });
  // The newest alarm has been seen. In a list for a single device, newer ones of other devices are missing.
  const newest = deviceKey ? undefined : list.items[0]?.time;
  useEffect(() => {
    if (newest) markAlarmsSeen(String(newest));
  }, [newest]);
  // The messages stay unread if the user leaves before the list has loaded.
  const isRead = !deviceKey && list.view === "list";
  useEffect(() => {
    if (isRead) return () => emit("browseMessage");
  }, [isRead]);

  // Alarms that the user has opened stay above the page until the list reaches back to them: many camera messages may be
  // newer. Another phone may have deleted them from the list, or the cloud may word them differently there.
  const [openedAlarms, setOpenedAlarms] = useState(shownAlarms.now);
  useAppEvent("androidPush", (extras) => !isCameraMotion(parseRecord(extras)) && setOpenedAlarms(shownAlarms.now()));
  const { items, view, end } = list;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the time at which the newest messages have arrived
  const loadedAt = useMemo(() => Date.now(), [items[0]]);
  useEffect(() => {
    const timeOf = (item?: AlarmMessage) => new Date(String(item?.time).replace(" ", "T")).getTime();
    const start = end === "none" ? 0 : timeOf(items.at(-1));
    const isReached = (time = 0) =>
      !deviceKey && view === "list" && time >= start && time < loadedAt - LISTING_DELAY_MS;
    const isListed = ({ content, time = 0 }: ShownAlarm) =>
      items.some((item) => item.content === content && timeOf(item) > time - LISTING_DELAY_MS);
    shownAlarms.remove(openedAlarms.filter((alarm) => isListed(alarm) || isReached(alarm.time)));
  }, [openedAlarms, items, view, end, deviceKey, loadedAt]);

  const release = ({ id }: AlarmMessage) =>
    sendRequest({
      title: appText("正在解除警报"),
      send: (ok, fail) => ClearMeaasgeCenterAlarm(String(id), () => list.reload(ok), fail),
      failToast: appText("解除失败，重试"),
    });

  const pause = ({ title, push_delay_time }: (typeof PAUSES)[number]) => {
    const key = paused?.deviceKey;
    setPaused(undefined);
    if (!key) return;
    updateDevice(
      { deviceKey: key, push_delay_time },
      () => toastShow(appText("该设备将在") + appText(title) + appText("继续进行推送")),
      (failure) => toastShow(failureText(failure)),
    );
  };

  return (
    <div className="settings messages">
      <TitleView
        title={textInContext("heading", "推送消息")}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn={!isHideClearBtn}
        rightWord={appText("清空")}
        rightAddButtonAction={askToClear}
      />
      <PagedListView
        list={list}
        row={(alarm) => (
          <AlarmRow key={alarmKey(alarm)} alarm={alarm} release={() => release(alarm)} pause={() => setPaused(alarm)} />
        )}
      />
      <BottomSelectedModal
        isShow={paused !== undefined}
        title={appText("设置暂停推送的时间")}
        dataList={PAUSES}
        clickAction={pause}
        cancelAction={() => setPaused(undefined)}
      />
      {views}
    </div>
  );
}
