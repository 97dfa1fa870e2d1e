import { accountType } from "#app/base/accountType";
import { EmittertType } from "#app/base/EmittertType";
import { addListener, emit } from "#app/base/events";
import type { Fields } from "#app/base/records";
import { uuid } from "#app/base/uuid";
import { AppData, DataHandle, type LoginReply } from "#app/model/AppData";
import { bindToLogin } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { IP_CONFIG, LOGIN_VERIFY, REFRESH_TOKEN } from "./AppUrl";
import { appInfoFields } from "./appInfoFields";
import { getErrorMessage } from "./errorTexts";
import type { Result } from "./readReply";
import { type RestRequest, sendCall } from "./sendCall";

/** A reply without typed fields. Pass `read` to `endpoint` to add them. */
export type UntypedReply = object | undefined;
export type Ok<Reply = UntypedReply> = (reply: Reply) => void;
/** The reply is optional, so that the same callback can be the `ok` of requests and of commands. */
export type SuccessCallback = (reply?: object) => void;
/** Receives a text to show, or a marker: "versionERROR", "2534" or "2535". The text is empty after a forced logout. */
export type Fail = (text: string) => void;

export interface RequestOptions extends RestRequest {
  successCallBack: Ok<Fields>;
  failCallBack: Fail;
  /** Called instead of the other two if the login that sent the request has ended, or is about to end. */
  lostCallBack?: () => void;
}

/** Receives the result code if the cloud rejected the request, `undefined` if there was no valid reply. */
type OnRejection = (code?: string) => void;

const toCallback = (ok: Ok<LoginReply>, rejected: OnRejection) => (result: Result) =>
  "record" in result ? ok(result.record) : rejected(result.code);

/** Requests a new token. */
export function refreshTokenRquest(ok: Ok<LoginReply>, rejected: OnRejection, lost: () => void): void {
  const { userId, refreshToken, token } = AppData;
  const headers = { userId, refreshToken, token };
  sendCall({ method: "POST", url: IP_CONFIG.IP + REFRESH_TOKEN, headers }, toCallback(ok, rejected), lost);
}

/** Repeats the last login by password to get new credentials. `rejected` receives the result code, not a text. */
export function reLogin(ok: Ok<LoginReply>, rejected: OnRejection, lost: () => void): void {
  const { loginAccount = "", password } = AppData;
  const type = accountType(loginAccount);
  const body = { type, [type]: loginAccount, password, ...appInfoFields };
  const headers = { transactionId: uuid() };
  sendCall({ method: "POST", url: IP_CONFIG.IP + LOGIN_VERIFY, headers, body }, toCallback(ok, rejected), lost);
}

let unregisterPush = () => {};

/** Sets the function that unregisters the phone from push. Its module is in a higher layer, so it can't be imported. */
export function setPushUnregister(unregister: () => void): void {
  unregisterPush = unregister;
}

const LOGIN_EXPIRED = "登录信息失效，请重新登录";

/** Result codes that end the login, with the reason that the user sees. */
const LOGOUT_REASONS = new Map([
  ["2501", "密码已被修改，退出登录"],
  ["2608", LOGIN_EXPIRED],
]);

/** Ends the login, and shows the reason to the user. */
export function forceLogout(reason = LOGIN_EXPIRED): void {
  unregisterPush();
  emit(EmittertType.LOCAL_CONTROL_TCP_CLOSE, appText(reason));
}

type Renewal = "renewed" | "lost" | { rejectionCode?: string };

/** Functions that wait for the token that is being renewed. */
let waiting: ((end: Renewal) => void)[] | undefined;
addListener("loginEnded", () => {
  waiting = undefined;
});
let renewals = 0;

/** Renews the expired token. Simultaneous calls wait for the same request. */
function renewToken(then: (end: Renewal) => void): void {
  const next = bindToLogin(then, () => then("lost"));
  if (waiting) {
    waiting.push(next);
    return;
  }
  const callbacks = [next];
  waiting = callbacks;
  const end = (outcome: Renewal) => {
    if (waiting === callbacks) waiting = undefined;
    for (const callback of callbacks) callback(outcome);
  };
  refreshTokenRquest(
    (reply) => {
      renewals++;
      DataHandle(reply, "refreshToken");
      end("renewed");
    },
    (rejectionCode) => {
      const reason = LOGOUT_REASONS.get(rejectionCode ?? "");
      if (reason) forceLogout(reason);
      end({ rejectionCode });
    },
    () => end("lost"),
  );
}

/** Sends a request to the cloud. If the token has expired, renews it and repeats the request once. */
export function Request(options: RequestOptions): void {
  const { successCallBack, failCallBack, lostCallBack = () => {} } = options;
  const finish = (result: Result) => ("record" in result ? successCallBack(result.record) : failCallBack(result.text));
  const repeat = () => {
    const { token, userId } = AppData;
    sendCall({ ...options, headers: { ...options.headers, token, userId } }, finish, lostCallBack);
  };
  const renewalsBefore = renewals;
  sendCall(
    options,
    (result) => {
      // Without any token to renew, the phone isn't logged in to an account.
      const isAccount = options.headers["token"] || AppData.refreshToken;
      if (!("code" in result) || result.code !== "2601" || options.isLogout || !isAccount) finish(result);
      else if (renewals !== renewalsBefore) repeat();
      else {
        renewToken((end) => {
          if (end === "renewed") repeat();
          else if (end === "lost") lostCallBack();
          // The request doesn't belong to a login, so a logout doesn't end it: its caller needs a result.
          else if (!options.headers["token"]) finish(result);
          else if (end.rejectionCode === "2501") lostCallBack();
          else failCallBack(end.rejectionCode === "2608" ? "" : getErrorMessage(end.rejectionCode));
        });
      }
    },
    lostCallBack,
  );
}
