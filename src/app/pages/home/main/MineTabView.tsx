import { isCloudLogin } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/registers";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SimpleTitleView } from "#app/widgets/frames/SimpleTitleView";
import { useModel } from "#app/widgets/hooks/useModel";
import { useSky } from "#app/widgets/hooks/useSky";
import "./main.css";

interface Row {
  text: string;
  picture: string;
  component: "DeviceManagerView" | "ClassManagePage" | "MessageCenter" | "SystemMessagePage" | "SettingPage";
  /** The opened page's title, where it isn't the row's text. */
  name?: string;
}

const HOME_ROWS: Row[] = [
  { text: "设备管理", picture: "deviceMan", component: "DeviceManagerView" },
  { text: "分项管理", picture: "classManage", component: "ClassManagePage" },
];
const MESSAGE_ROWS: Row[] = [
  { text: "设备消息", picture: "message_center", component: "MessageCenter", name: "消息中心" },
  { text: "系统消息", picture: "message_system", component: "SystemMessagePage" },
];
const SETTING_ROWS: Row[] = [{ text: "设置", picture: "setting", component: "SettingPage" }];

function ownerName(): string {
  if (isCloudLogin()) return AppData.loginAccount || AppData.userName || "";
  const [gateway] = AppData.gatewayMap.values();
  return gateway ? (gateway.alias ?? "") : "本地控制";
}

/** The tab 我的: who is logged in, and the ways to what is rarely needed. */
export function MineTabView({ navigator }: PageProps) {
  useModel("changePhoneNum");
  useSky("side_background");
  const groups = isCloudLogin() ? [HOME_ROWS, MESSAGE_ROWS, SETTING_ROWS] : [HOME_ROWS, SETTING_ROWS];
  return (
    <div className="mine">
      <div className="hero">
        <Picture name="side_background" className="fill" />
        <SimpleTitleView title={appText("我的")} />
        <div className="owner">
          <Picture name="side_icon_account" size={60} />
          <span className="one">{ownerName()}</span>
        </div>
      </div>
      <div className="menu">
        {groups.map((rows) => (
          <div className="g" key={rows[0]!.text}>
            {rows.map(({ text, picture, component, name = text }) => (
              <button
                type="button"
                className="r"
                key={text}
                onClick={() => navigator.push({ name: appText(name), component })}
              >
                <Picture name={picture} />
                <span className="one">{appText(text)}</span>
              </button>
            ))}
          </div>
        ))}
      </div>
    </div>
  );
}
