import { useState } from "react";
import { readPushSwitch, switchPush } from "#app/communication/requests/pushRegistration";
import type { PageProps } from "#app/navigation/screenRegistries";
import { onForeground } from "#app/platform/appState";
import { askForNotifications } from "#app/platform/notifications";
import { type PushError, pushClient } from "#app/platform/push";
import { appText } from "#app/translation/appText";
import { PageNote } from "#app/widgets/controls/PageNote";
import { Toggle } from "#app/widgets/controls/Toggle";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import "./setting.css";

const reasonOf = (error: PushError): string =>
  ({
    unreachable: appText("服务器无法向浏览器推送消息，此手机收不到报警信息"),
    forbidden: appText("浏览器未允许通知，只有打开应用时才能听到报警。请在浏览器的设置中允许本网站发送通知"),
    refused: appText("暂时连不上推送服务，此手机收不到报警信息"),
  })[error];

/** Push settings of this phone: whether it gets notifications, above all of alarms, and their sound. */
export function AdvancedSetting({ navigator }: PageProps) {
  const isOpen = useIsMounted();
  const [isWanted, setWanted] = useState(true);
  const [error, setError] = useState<PushError>();
  // Without permission for notifications, alarms still sound while the app is open, unless the user has switched them
  // off.
  const isOn = isWanted && (!error || error === "forbidden");

  const read = () =>
    readPushSwitch((wanted, newError) => {
      if (!isOpen.current) return;
      setWanted(wanted);
      setError(wanted ? newError : undefined);
    });
  useOnMount(() => {
    read();
    pushClient.addEventListener("faultChanged", read);
    // The user may have changed the browser's settings in the meantime.
    const stopForegroundListener = onForeground(read);
    return () => {
      pushClient.removeEventListener("faultChanged", read);
      stopForegroundListener();
    };
  });

  const toggle = async () => {
    setWanted(!isOn);
    setError(undefined);
    switchPush(!isOn);
    if (!isOn) await askForNotifications();
    read();
  };
  const title = appText("是否接受推送消息");
  return (
    <SettingsPage title={appText("消息设置")} navigator={navigator} className="messagesettings">
      <div className="rows">
        <div className="row">
          <span className="one">{title}</span>
          <Toggle label={title} isOn={isOn} onFlip={toggle} />
        </div>
      </div>
      {error && (
        <p className="fault" role="status">
          {reasonOf(error)}
        </p>
      )}
      <PageNote text={appText("关闭后将无法接收报警信息")} />
      <div className="rows advice">
        {appText("如果您开启后也无法收到推送，需要手动操作")}
        <small>{appText("①自启动管理：需要把应用加到【自启动管理】列表，否则杀进程或重新开机后进程无法开启。")}</small>
        <small>{appText("②通知栏设置：应用默认都是显示通知栏通知，如果关闭，则收到通知也不会提示。")}</small>
      </div>
      <div className="rows">
        <CommonCell_PTP
          title={appText("推送声音")}
          rightImage="common_click_right"
          clickAction={() => navigator.push({ name: "SoundSetting", component: "SoundSetting" })}
        />
      </div>
    </SettingsPage>
  );
}
