import { isCloudLogin } from "#app/base/flags";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Navigator } from "#app/navigation/stack";
import { openMessageCenter } from "#app/pages/home/message/openMessageCenter";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SimpleTitleView } from "#app/widgets/frames/SimpleTitleView";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useStatusBarColor } from "#app/widgets/hooks/useStatusBarColor";
import "./main.css";

type Open = (navigator: Navigator, name: string) => void;

interface Row {
  text: string;
  picture: string;
  open: Open;
  /** Title of the opened page. Defaults to the row's text. */
  name?: string;
}

/** Returns a function that opens a page under its translated title. */
const titledOpener =
  (component: "DeviceManagerView" | "ClassManagePage" | "SystemMessagePage" | "SettingPage"): Open =>
  (navigator, name) =>
    navigator.push({ name, component });

const HOME_ROWS: Row[] = [
  { text: "设备管理", picture: "deviceMan", open: titledOpener("DeviceManagerView") },
  { text: "分项管理", picture: "classManage", open: titledOpener("ClassManagePage") },
];
const MESSAGE_ROWS: Row[] = [
  { text: "设备消息", picture: "message_center", open: openMessageCenter, name: "消息中心" },
  { text: "系统消息", picture: "message_system", open: titledOpener("SystemMessagePage") },
];
const SETTING_ROWS: Row[] = [{ text: "设置", picture: "setting", open: titledOpener("SettingPage") }];

function ownerName(): string {
  if (isCloudLogin()) return AppData.loginAccount || AppData.userName || "";
  const [gateway] = AppData.gatewayMap.values();
  return gateway ? (gateway.alias ?? "") : "本地控制";
}

/** The tab 我的: the logged-in user, and a menu of rarely needed pages. */
export function MineTabView({ navigator }: PageProps) {
  useModelEvents("changePhoneNum");
  useStatusBarColor("side_background");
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
            {rows.map(({ text, picture, open, name = text }) => (
              <button type="button" className="r" key={text} onClick={() => open(navigator, appText(name))}>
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
