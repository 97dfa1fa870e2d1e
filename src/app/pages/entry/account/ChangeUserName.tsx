import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { saveUserName } from "#app/communication/requests/FetchByAccount";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { FormPage } from "#app/widgets/frames/FormPage";
import { useSubmit } from "#app/widgets/hooks/useSubmit";
import { isUserName } from "#app/widgets/inputs/accountForm";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import { openPhoneChange } from "./openPhoneChange";
import type { UserNameInputs } from "./openUserNameForm";
import { saveUserInformation } from "./saveUserInformation";

/** Without `preventScroll` the browser would scroll to the page while it is still sliding in. */
const focusField = (box: HTMLElement | null) => box?.querySelector("input")?.focus({ preventScroll: true });

/** Page to set the account's user name, which can't be changed later. */
export function ChangeUserName({ navigator, getUserName, getCellphoneNumber, showNext }: PageProps & UserNameInputs) {
  const [username, setUsername] = useState("");
  const { saving, save: send } = useSubmit();

  const saved = () => {
    getUserName(username);
    saveUserInformation({ userName: username });
    toastShow(appText("设置成功"));
    if (!showNext) return navigator.pop();
    openPhoneChange(replacingNavigator(navigator), appText("修改手机号"), { getCellphoneNumber, timeLeft: 60 });
  };
  const save = () => {
    if (!username) toastShow(appText("请输入用户名"));
    else if (!isUserName(username)) toastShow(appText("用户名由6-14位字母与数字组合"));
    else send((ok, fail) => saveUserName({ username }, ok, fail), saved);
  };
  return (
    <FormPage
      title={appText("设置用户名")}
      navigator={navigator}
      submitText={appText(showNext ? "下一步" : "保存")}
      busy={saving ? appText("正在保存") : undefined}
      onSubmit={save}
    >
      <div className="form" ref={focusField}>
        <TextInputBottomLine
          title={appText("用户名")}
          leftImage="user_name"
          placeholder={appText("6-14位字母与数字组合")}
          message={username}
          onChangeText={setUsername}
          maxLength={14}
          autoComplete="username"
        />
      </div>
      <p className="hint">{appText("用户名是账号的唯一凭证，只能设置一次")}</p>
    </FormPage>
  );
}
