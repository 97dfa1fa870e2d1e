import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { AccountInfoCell } from "./AccountInfoCell";
import { openPasswordChange } from "./openPasswordChange";
import { openPhoneBinding } from "./openPhoneBinding";
import { openPhoneChange } from "./openPhoneChange";
import { openUserNameForm } from "./openUserNameForm";

interface Row {
  title: string;
  picture: string;
  value?: string;
  /** Opens the page to change the value. Omitted if it can't be changed. */
  open?(name: string): void;
}

/** Account settings: user name, phone number, email address and password. */
export function ChangeAccount({ navigator }: PageProps) {
  const [username, setUsername] = useState(AppData.userName || "");
  const [wechat, setWechat] = useState(AppData.wechat || "");
  const { email } = AppData;
  // An account that was created by phone has the number as its user name until the user sets one.
  const hasName = username !== "" && username !== wechat;

  const changeName = (name: string, showNext: boolean) =>
    openUserNameForm(navigator, name, { getUserName: setUsername, getCellphoneNumber: setWechat, showNext });
  const changePhone = (name: string) => {
    if (wechat && !hasName) {
      changeName(name, true);
      toastShow(appText("未设置用户名，请先设置用户名"));
      return;
    }
    const open = wechat ? openPhoneChange : openPhoneBinding;
    open(navigator, name, { getCellphoneNumber: setWechat, title: name, timeLeft: 60 });
  };

  const rows: Row[] = [
    {
      title: "用户名",
      picture: "user_name",
      value: hasName ? username : "",
      open: hasName ? undefined : (name) => changeName(name, false),
    },
    { title: "手机号", picture: "user_phone", value: wechat, open: changePhone },
    ...(email ? [{ title: "邮箱", picture: "user_email", value: email }] : []),
    {
      title: "修改密码",
      picture: "user_password",
      open: (name) => openPasswordChange(navigator, name),
    },
  ];
  return (
    <SettingsPage title={appText("账户设置")} navigator={navigator}>
      <div className="rows">
        {rows.map(({ title, picture, value, open }) => (
          <AccountInfoCell
            key={title}
            title={appText(title)}
            rightText={value}
            leftImage={picture}
            rightImage="common_click_right"
            showRightImg={open !== undefined}
            activeOpacity={open ? 0.5 : 1}
            cHeight={55}
            showImageTitleLine
            clickAction={() => open?.(appText(title))}
          />
        ))}
      </div>
    </SettingsPage>
  );
}
