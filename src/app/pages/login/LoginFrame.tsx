import type { FormEvent, ReactNode } from "react";
import { AwakeApp } from "../../platform/AwakeApp";
import { canSeal } from "../../platform/sealing";
import { appText } from "../../translation/appText";
import { LoadingView } from "../../widgets/LoadingView";
import { Picture } from "../../widgets/Picture";
import { PopUpBoxModal, PopUpBoxSingleModel } from "../../widgets/PopUpBox";
import { TitleLabel } from "./TitleLabel";
import type { Login } from "./useLogin";

interface LoginFrameProps {
  title: string;
  isWhiteBG?: boolean;
  login: Login;
  busyText: string;
  onSubmit(): void;
  onPressTitle?(): void;
  /** A tap beside the controls. */
  onGround?(): void;
  /** The corner above the form. */
  corner?: ReactNode;
  children: ReactNode;
}

/** What the login screens share: the ground, the form with its title, the busy state and the dialogs. */
export function LoginFrame({
  title,
  isWhiteBG = false,
  login,
  busyText,
  onSubmit,
  onPressTitle,
  onGround,
  corner,
  children,
}: LoginFrameProps) {
  const submit = (event: FormEvent) => {
    event.preventDefault();
    (document.activeElement as HTMLElement | null)?.blur();
    onSubmit();
  };
  return (
    <div className="login" onClick={onGround}>
      {!isWhiteBG && <Picture name="login_background" />}
      {corner}
      <form className={isWhiteBG ? "" : "over"} noValidate onSubmit={submit}>
        <div onClick={onPressTitle}>
          <TitleLabel title={title} isWhiteBG={isWhiteBG} />
        </div>
        {children}
        {!canSeal() && (
          <p className="err">{appText("连接不安全，手机不会保存登录信息和家庭数据。请用https开头的地址打开")}</p>
        )}
      </form>
      <LoadingView isShow={login.busy} title={busyText} />
      <PopUpBoxSingleModel
        visible={login.refusal?.why === "version"}
        tipMessage={appText("当前版本过旧，点击确定前往下载最新APP")}
        buttonAction={() => {
          login.closeRefusal();
          AwakeApp.turnToOvex();
        }}
      />
      <PopUpBoxModal
        visible={login.refusal?.why === "account"}
        tipMessage={appText("账户失效，请修改账户信息")}
        cancleButtonAction={login.closeRefusal}
        okButtonAction={login.mendAccount}
      />
    </div>
  );
}
