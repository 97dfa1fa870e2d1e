import { Fragment, useState } from "react";
import { toastShow } from "#app/base/toast";
import { changePassword, type Fail } from "#app/communication/requests/FetchByAccount";
import type { PageProps } from "#app/navigation/screenRegistries";
import { afterPasswordChange } from "#app/pages/entry/afterPasswordChange";
import { appText } from "#app/translation/appText";
import { FormPage } from "#app/widgets/frames/FormPage";
import { useSubmit } from "#app/widgets/hooks/useSubmit";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";

const EMPTY = { oldPassword: "", newPassword: "", againNewPassword: "" };
type Passwords = typeof EMPTY;

const FIELDS = [
  {
    field: "oldPassword",
    name: "原密码",
    hint: "原密码：如未设置原密码此项不填",
    autoComplete: "current-password",
  },
  { field: "newPassword", name: "新密码", hint: "新密码：6到20位", autoComplete: "new-password" },
  { field: "againNewPassword", name: "密码确认", hint: "确认新密码：6到20位", autoComplete: "new-password" },
] as const;

/** Possible errors. Only the first one is shown. */
const ERRORS: [text: string, isWrong: (passwords: Passwords) => boolean][] = [
  ["请填写新密码", ({ newPassword }) => newPassword === ""],
  ["新密码不能与原密码相同", ({ newPassword, oldPassword }) => newPassword === oldPassword],
  ["密码不能含有中文字符", ({ newPassword }) => /[\u4e00-\u9fa5\uf900-\ufa2d]/.test(newPassword)],
  ["密码不能少于6位", ({ newPassword }) => newPassword.length < 6],
  ["密码不能多于20位", ({ newPassword }) => newPassword.length > 20],
  ["请确认新密码", ({ againNewPassword }) => againNewPassword === ""],
  ["您两次输入的新密码不一致", ({ newPassword, againNewPassword }) => newPassword !== againNewPassword],
];

/** Page to change the account's password. The cloud then logs out every phone of the account. */
export function ChangePasswordPage({ navigator }: PageProps) {
  const [passwords, setPasswords] = useState(EMPTY);
  const { saving, save } = useSubmit();

  const changePasswordAction = () => {
    const { oldPassword: password, newPassword: passwdModification } = passwords;
    const body = { modifyType: 6, password, passwdModification };
    const send = (ok: () => void, fail: Fail) => changePassword(body, afterPasswordChange(ok), fail);
    save(send, () => {
      toastShow(appText("修改密码成功，请重新登录"));
      navigator.pop();
    });
  };
  const submit = () => {
    const error = ERRORS.find(([, isError]) => isError(passwords));
    if (error) toastShow(appText(error[0]));
    else changePasswordAction();
  };
  return (
    <FormPage
      title={appText("修改密码")}
      navigator={navigator}
      submitText={appText("保存")}
      busy={saving ? appText("正在修改密码") : undefined}
      onSubmit={submit}
    >
      {FIELDS.map(({ field, name, hint, autoComplete }) => (
        <Fragment key={field}>
          <div className="form">
            <TextInputBottomLine
              title={appText(hint)}
              leftImage="user_password"
              placeholder={appText(name)}
              message={passwords[field]}
              onChangeText={(text) => setPasswords((previous) => ({ ...previous, [field]: text }))}
              maxLength={20}
              autoComplete={autoComplete}
              secureTextEntry
            />
          </div>
          <p className="hint">{appText(hint)}</p>
        </Fragment>
      ))}
    </FormPage>
  );
}
