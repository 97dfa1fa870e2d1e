import { AwakeApp } from "#app/platform/AwakeApp";
import { canEncrypt } from "#app/platform/encryption";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal, PopUpBoxSingleModel } from "#app/widgets/dialogs/PopUpBox";
import { AccountFrame, type AccountFrameProps } from "#app/widgets/frames/AccountFrame";
import type { LoginControl } from "./useLogin";

interface LoginFrameProps extends AccountFrameProps {
  login: LoginControl;
}

/** Frame of the login screens. Shows `busyText` during a login, and dialogs for rejections that need an action. */
export function LoginFrame({ login, busyText, children, ...frame }: LoginFrameProps) {
  if (login.isBlank) return null;
  return (
    <>
      <AccountFrame {...frame} busyText={login.busy ? busyText : undefined}>
        {children}
        {!canEncrypt() && (
          <p className="err">{appText("连接不安全，手机不会保存登录信息和家庭数据。请用https开头的地址打开")}</p>
        )}
      </AccountFrame>
      <PopUpBoxSingleModel
        visible={login.rejection?.why === "version"}
        tipMessage={appText("当前版本过旧，点击确定前往下载最新APP")}
        buttonAction={() => {
          login.closeRejection();
          AwakeApp.turnToOvex();
        }}
      />
      <PopUpBoxModal
        visible={login.rejection?.why === "account"}
        tipMessage={appText("账户失效，请修改账户信息")}
        cancleButtonAction={login.closeRejection}
        okButtonAction={login.renewAccount}
      />
    </>
  );
}
