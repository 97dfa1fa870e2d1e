import { useEffect, useState } from "react";
import { emit } from "../../base/events";
import { recordsIn } from "../../base/parseJson";
import type { Fields } from "../../base/records";
import { toastShow } from "../../base/toast";
import { ClearMeaasgeCenterAlarm } from "../../communication/requests/ClearMeaasgeCenterAlarm";
import { deleteAlarmList, getAlarmList, updateDevice } from "../../communication/requests/DeviceRequests";
import { failureText } from "../../communication/rest/failureText";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { AlertView } from "../../widgets/dialogs/AlertView";
import { BottomSelectedModal } from "../../widgets/dialogs/BottomSelectedModal";
import { TitleView } from "../../widgets/frames/TitleView";
import { useAppEvent } from "../../widgets/hooks/useAppEvent";
import { useModel } from "../../widgets/hooks/useModel";
import { usePagedList } from "../../widgets/hooks/usePagedList";
import { useRequest } from "../../widgets/hooks/useRequest";
import { messagePages } from "../../widgets/lists/messagePages";
import { PagedListView } from "../../widgets/lists/PagedListView";
import { AlarmRow } from "./AlarmRow";
import { markNewestMessage } from "./markNewestMessage";
import type { MessageCenterInputs } from "./openMessageCenter";
import "./message.css";

const PAUSES = [
  { title: "5小时后", push_delay_time: 18000 },
  { title: "2小时后", push_delay_time: 7200 },
  { title: "1小时后", push_delay_time: 3600 },
  { title: "30分钟后", push_delay_time: 1800 },
  { title: "10分钟后", push_delay_time: 600 },
];

const keyOf = ({ id }: Fields): string => String(id);

/** The alarms of the home, newest first. */
export function MessageCenter({ navigator, deviceKey, isHideClearBtn = false }: PageProps & MessageCenterInputs) {
  useModel("device", "intercom");
  const { ask, cover } = useRequest();
  const [isClearing, setClearing] = useState(false);
  const [paused, setPaused] = useState<Fields>();

  const list = usePagedList<Fields>({
    ...messagePages(),
    emptyText: appText("暂无消息,点击刷新"),
    load: (page, size, ok, fail) =>
      getAlarmList(page, size, deviceKey, ({ alarmInfoList }) => ok(recordsIn(alarmInfoList)), fail),
    keyOf,
  });
  // What stands on top has been seen; one device's alarms say nothing of the others'.
  const newest = deviceKey ? undefined : list.items[0]?.["time"];
  useEffect(() => {
    if (newest) markNewestMessage(String(newest));
  }, [newest]);
  useAppEvent("onPressNotification", list.open);
  // The page will count as read when it closes, so it must show what came meanwhile.
  useAppEvent("receiveMessage", list.renew);
  useEffect(() => {
    if (!deviceKey) return () => emit("browseMessage");
  }, [deviceKey]);

  const askNothing = () => {
    setClearing(false);
    setPaused(undefined);
  };

  const release = ({ id }: Fields) =>
    ask({
      title: appText("正在解除警报"),
      send: (ok, fail) => ClearMeaasgeCenterAlarm(String(id), () => list.reload(() => ok({})), fail),
      failToast: appText("解除失败，重试"),
    });

  const pause = ({ title, push_delay_time }: (typeof PAUSES)[number]) => {
    const key = paused?.["deviceKey"];
    askNothing();
    if (!key) return;
    updateDevice(
      { deviceKey: key, push_delay_time },
      () => toastShow(appText("该设备将在") + appText(title) + appText("继续进行推送")),
      (failure) => toastShow(failureText(failure)),
    );
  };

  const askToClear = () => {
    if (list.view === "list" && list.items.length === 0) toastShow(appText("消息已经被清空了"));
    else setClearing(true);
  };
  const clear = () => {
    askNothing();
    ask({ title: appText("正在清空"), send: deleteAlarmList, okToast: appText("清空成功"), done: list.clear });
  };

  return (
    <div className="settings messages">
      <TitleView
        title={appText("推送消息")}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn={!isHideClearBtn}
        rightWord={appText("清空")}
        rightAddButtonAction={askToClear}
      />
      <PagedListView
        list={list}
        row={(alarm) => (
          <AlarmRow key={keyOf(alarm)} alarm={alarm} release={() => release(alarm)} pause={() => setPaused(alarm)} />
        )}
      />
      <AlertView
        visible={isClearing}
        tipMessage={appText("是否清空消息列表")}
        okButtonAction={clear}
        cancleButtonAction={askNothing}
      />
      <BottomSelectedModal
        isShow={paused !== undefined}
        title={appText("设置暂停推送的时间")}
        dataList={PAUSES}
        clickAction={pause}
        cancelAction={askNothing}
      />
      {cover}
    </div>
  );
}
