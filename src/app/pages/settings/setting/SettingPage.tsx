import { flags } from "#app/base/flags";
import { cleanAppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openLogin } from "#app/pages/entry/login/openLogin";
import { pushVendor } from "#app/platform/push";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useQuickTaps } from "#app/widgets/hooks/useQuickTaps";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import "./setting.css";

const GROUPS = [
  [
    { title: "账户设置", picture: "set_account", component: "ChangeAccount" },
    { title: "网络设置", picture: "set_network", component: "RouterListPage" },
    { title: "消息设置", picture: "set_message", component: pushVendor ? "AdvancedSettingNoPush" : "AdvancedSetting" },
  ],
  [
    { title: "设备升级", picture: "set_update", component: "UpdateDevicePage" },
    { title: "替换历史", picture: "set_replace", component: "DeviceReplaceList" },
  ],
] as const;

/** Menu of the settings, with the logout button. */
export function SettingPage({ navigator }: PageProps) {
  const isCloud = flags.__login__ === true;
  // Quick taps on an invisible corner of the title bar open the page for installers.
  const countTap = useQuickTaps(7, () =>
    navigator.push({ name: "DebugFunctionsPage", component: "DebugFunctionsPage" }),
  );
  const logout = () => {
    cleanAppData();
    openLogin(navigator, { isQuit: true });
  };
  return (
    <div className="settings settingmenu">
      <TitleView title={appText("设置")} navigator={navigator} isShowMenu={false} />
      {isCloud && <i className="corner" onClick={countTap} />}
      <div className="rest">
        {isCloud &&
          GROUPS.map((rows) => (
            <div className="rows" key={rows[0]!.title}>
              {rows.map(({ title, picture, component }) => (
                <CommonCell_PTP
                  key={title}
                  title={appText(title)}
                  titleStyle={{ marginLeft: 12 }}
                  leftImage={picture}
                  rightImage="common_click_right"
                  showImageTitleLine
                  clickAction={() => navigator.push({ name: appText(title), component })}
                />
              ))}
            </div>
          ))}
        <RoundTextButton
          title={appText("退出登录")}
          onPress={logout}
          customStyle={{ background: "var(--danger)", marginTop: isCloud ? 30 : 10 }}
        />
      </div>
    </div>
  );
}
