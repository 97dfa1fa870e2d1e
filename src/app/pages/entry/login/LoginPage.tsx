import { type KeyboardEvent, type MouseEvent, useState } from "react";
import { toastShow } from "#app/base/toast";
import { closeJPushAction } from "#app/communication/requests/pushRegistration";
import { AppData } from "#app/model/AppData";
import { deleteAccount, type SavedAccounts, type SavedLogins } from "#app/model/savedAccounts";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openQuickSetup } from "#app/pages/settings/router/openRouterPages";
import { onKeyboardHide } from "#app/platform/keyboard";
import { readQuickSetup } from "#app/platform/routerLink";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";
import { Picture } from "#app/widgets/controls/Picture";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import { useHomeRouter } from "#app/widgets/hooks/useHomeRouter";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";
import { useQuickTaps } from "#app/widgets/hooks/useQuickTaps";
import { prefillField } from "#app/widgets/inputs/remembered";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import { IPAlertView } from "./IPAlertView";
import { LoginFrame } from "./LoginFrame";
import { cloudLoginReasons } from "./loginSteps";
import { openPhoneCheck } from "./openPhoneCheck";
import { openRegister } from "./openRegister";
import { SavedAccountList } from "./SavedAccountList";
import { useLogin } from "./useLogin";
import { useSavedLogin } from "./useSavedLogin";

const isAutomatic = ({ newest, autoLogin }: SavedLogins): boolean =>
  autoLogin && Boolean(newest?.userName && newest.secret);

/** Login with an account name and its password. */
export function LoginPage({ navigator, saved }: PageProps & { saved?: SavedLogins }) {
  const [userName, setUserName] = useState("");
  const [password, setPassword] = useState("");
  const [accounts, setAccounts] = useState<SavedAccounts["accounts"]>([]);
  const [open, setOpen] = useState<"list" | "menu">();
  const [isServerDialogOpen, setServerDialogOpen] = useState(false);
  const { sendRouterRequest, loadingOverlay } = useHomeRouter();
  const login = useLogin(navigator, { isStart: saved && isAutomatic(saved) });
  const close = () => setOpen(undefined);
  const toggle = (target: typeof open) => (event: MouseEvent) => {
    // Otherwise the click would reach the background, which closes both.
    event.stopPropagation();
    setOpen(open === target ? undefined : target);
  };
  const openByKey = (event: KeyboardEvent) => {
    if (event.key !== "ArrowDown") return;
    event.preventDefault();
    setOpen("list");
  };

  useOnMountBeforePaint(() => {
    closeJPushAction("LoginPage");
    return onKeyboardHide(() => (document.activeElement as HTMLElement | null)?.blur());
  });
  useSavedLogin(saved, (found) => {
    setAccounts(found.accounts);
    const { newest } = found;
    if (!newest) return;
    prefillField(setUserName, newest.userName);
    if (isAutomatic(found)) login.openCachedHome(newest);
  });
  useLeaveGuard(open && close);

  const loginAction = () => {
    close();
    if (!userName || !password) {
      toastShow(appText("用户名或密码不能为空"));
      return;
    }
    const isLast = userName === AppData.loginAccount && password === AppData.password;
    const logIn = isLast ? login.openCachedHome : login.logInToCloud;
    logIn({ userName, secret: password, loginType: "userName" });
  };
  const remove = (name: string) =>
    deleteAccount(name, (left) => {
      setAccounts(left.accounts);
      setUserName(left.newest?.userName ?? "");
      // An old SMS code isn't a password.
      setPassword(left.newest?.loginType === "userName" ? left.newest.secret : "");
    });
  const pressTitle = useQuickTaps(4, () => setServerDialogOpen(true));
  // When the user returns to this page, the account has another password.
  const clearPassword = () => setPassword("");
  const renewAccount = () => {
    clearPassword();
    login.renewAccount();
  };
  const resetPassword = (name: string) => {
    clearPassword();
    openPhoneCheck(navigator, name, { isForgetPassword: true });
  };
  const register = (name: string) =>
    openRegister(navigator, name, {
      registered(newName) {
        setUserName(newName);
        clearPassword();
      },
    });
  const readRouter = () =>
    sendRouterRequest({
      send: readQuickSetup,
      title: appText("请稍候"),
      failToast: appText("失败，请确保手机已连接到Vornakit路由器"),
      isTerse: true,
      isOptional: true,
      done: (data) => openQuickSetup(navigator, { data, isSSH: true }),
    });
  const link = (title: string, open: (name: string) => void) => (
    <button
      type="button"
      className="hit"
      onClick={() => {
        close();
        open(appText(title));
      }}
    >
      {appText(title)}
    </button>
  );

  const corner = (
    <button type="button" className="more hit" aria-label={appText("菜单")} onClick={toggle("menu")}>
      <Picture name="common_more_horizontal" />
    </button>
  );
  return (
    <LoginFrame
      title={appText("账号登录")}
      login={{ ...login, renewAccount }}
      busyText={appText("正在登录")}
      onSubmit={loginAction}
      onPressTitle={pressTitle}
      onGround={close}
      corner={corner}
    >
      <TextInputBottomLine
        leftImage="tabbar_mine_unselect"
        placeholder={appText("手机/用户名")}
        message={userName}
        onChangeText={setUserName}
        onFocus={close}
        onKeyDown={openByKey}
        autoComplete="username"
        isWhiteBG={false}
      >
        {/* The Tab key skips this button to reach the password. The arrow key in the field also opens the list. */}
        <button
          type="button"
          className="hit"
          tabIndex={-1}
          aria-label={appText("更多")}
          aria-expanded={open === "list"}
          onClick={toggle("list")}
        >
          <Picture name="common_down" size={24} />
        </button>
        {open === "list" && (
          <SavedAccountList
            accounts={accounts}
            remove={remove}
            choose={(name) => {
              setUserName(name);
              close();
            }}
          />
        )}
      </TextInputBottomLine>
      <TextInputBottomLine
        leftImage="login_password"
        placeholder={appText("密码")}
        message={password}
        onChangeText={setPassword}
        secureTextEntry
        autoComplete="current-password"
        isWhiteBG={false}
      />
      <p className="links end">
        <button
          type="button"
          className="hit"
          onClick={() => navigator.replace({ name: "SMSLoginPage", component: "SMSLoginPage" })}
        >
          {appText("验证码登录")}
        </button>
      </p>
      <LoginButton />
      <p className="links">
        {link("忘记密码", resetPassword)}
        {link("用户名注册", register)}
      </p>
      {open === "menu" && (
        <Overlay dim="none" onGround={close}>
          <div className="popmenu">
            {link("网关登录", (name) => navigator.push({ name, component: "LocalControlGatewayList" }))}
            {link("路由器设置", readRouter)}
          </div>
        </Overlay>
      )}
      {loadingOverlay}
      <IPAlertView
        visible={isServerDialogOpen}
        title="请输入IP配置信息"
        titleOfTextinputList={["协议：", "地址：", "端口："]}
        placeholderArray={["http/https", "ip", "port"]}
        keyboardTypeArray={["ascii-capable", "ascii-capable", "ascii-capable"]}
        maxLengthArray={[32, 32, 32]}
        isClickBlank
        okButtonAction={() => {
          cloudLoginReasons.isChangeIPConfig = true;
          setServerDialogOpen(false);
        }}
        cancleButtonAction={() => setServerDialogOpen(false)}
      />
    </LoginFrame>
  );
}
