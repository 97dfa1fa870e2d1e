import { useState } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { PageProps } from "#app/navigation/screenRegistries";
import { onVisibility } from "#app/platform/appState";
import { PushModule } from "#app/platform/PushModule";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import "./setting.css";

const HINT = '如果您要开启或关闭消息通知，请在手机的"设置"中找到应用程序更改。注：关闭后无法接受报警信息!';

/** Push settings of a phone whose vendor has its own push service: shows the setting of the phone, and opens it. */
export function AdvancedSettingNoPush({ navigator }: PageProps) {
  const [isKnown, setKnown] = useState(true);
  const [isOn, setOn] = useState<boolean>();
  const read = () => PushModule.isNotificationEnabled(setOn);
  useOnMount(() => {
    PushModule.isKITKAT(setKnown);
    read();
    return onVisibility(read);
  });
  return (
    <SettingsPage title={appText("消息设置")} navigator={navigator} className="messagesettings">
      {isKnown && isCloudLogin() && (
        <div className="rows">
          <div className="row">
            <span className="one">{appText("是否接受推送消息")}</span>
            {isOn !== undefined && <span className="val">{appText(isOn ? "已开启" : "已关闭")}</span>}
          </div>
          <button type="button" className="advice way" onClick={() => PushModule.gotoNotificationSetting().then(read)}>
            <small>{appText(HINT)}</small>
            <Picture name="common_click_right" className="go" />
          </button>
        </div>
      )}
    </SettingsPage>
  );
}
