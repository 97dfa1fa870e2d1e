import { accountType } from "#app/base/accountType";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import type { Fields } from "#app/base/records";
import { uuid } from "#app/base/uuid";
import { AppData, DataHandle, type LoginReply } from "#app/model/AppData";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { IP_CONFIG, LOGIN_VERIFY, REFRESH_TOKEN } from "./AppUrl";
import { appOnPhone } from "./appOnPhone";
import { getErrorMessage } from "./errorTexts";
import type { Result } from "./readReply";
import { type RestRequest, sendCall } from "./sendCall";

/** Of such a reply nothing can be read: the row of its request would have to say what is in it. */
export type UntypedReply = object | undefined;
export type Ok<Reply = UntypedReply> = (reply: Reply) => void;
/** Takes an answer that tells nothing as well: it serves as the `ok` of requests and of commands. */
export type SuccessCallback = (reply?: object) => void;
/** Gets a text ready to show, or one of the markers "versionERROR", "2534" and "2535"; an empty one after a forced logout. */
export type Fail = (text: string) => void;

export interface RequestOptions extends RestRequest {
  successCallBack: Ok<Fields>;
  failCallBack: Fail;
  /** Runs when neither of the two will: the login that asked has ended, or is about to. */
  lostCallBack?: () => void;
}

/** Gets the result code of a refusal, if there was one. */
type Refused = (code?: string) => void;

const hand = (ok: Ok<LoginReply>, refused: Refused) => (result: Result) =>
  "record" in result ? ok(result.record) : refused(result.code);

/** Asks for a new token. */
export function refreshTokenRquest(ok: Ok<LoginReply>, refused: Refused, lost: () => void): void {
  const { userId, refreshToken, token } = AppData;
  const headers = { userId, refreshToken, token };
  sendCall({ method: "POST", url: IP_CONFIG.IP + REFRESH_TOKEN, headers }, hand(ok, refused), lost);
}

/** Repeats the last login by password, for new credentials. Unlike the login page's request, `refused` gets the result code. */
export function reLogin(ok: Ok<LoginReply>, refused: Refused, lost: () => void): void {
  const { loginAccount = "", password } = AppData;
  const type = accountType(loginAccount);
  const body = { type, [type]: loginAccount, password, ...appOnPhone };
  const headers = { transactionId: uuid() };
  sendCall({ method: "POST", url: IP_CONFIG.IP + LOGIN_VERIFY, headers, body }, hand(ok, refused), lost);
}

let leavePush = () => {};

/** The push module stands above this one, so it hands in how the phone leaves push. */
export function setPushUnregister(own: () => void): void {
  leavePush = own;
}

const LAPSED = "登录信息失效，请重新登录";

/** Refusals that end the login, with the reason that the user is told. */
const LOGOUTS = new Map([
  ["2501", "密码已被修改，退出登录"],
  ["2608", LAPSED],
]);

/** Ends the login; its user is told the reason. */
export function forceLogout(reason = LAPSED): void {
  leavePush();
  emit(EmittertType.LOCAL_CONTROL_TCP_CLOSE, appText(reason));
}

type Renewal = "renewed" | "lost" | { refusal?: string };

let renewal: { login: number; waiting: ((end: Renewal) => void)[] } | undefined;
let renewals = 0;

/** Calls that meet the expired token together wait for the same new one. */
function renewToken(then: (end: Renewal) => void): void {
  if (renewal?.login === session.number) {
    renewal.waiting.push(then);
    return;
  }
  const own = { login: session.number, waiting: [then] };
  renewal = own;
  const end = (outcome: Renewal) => {
    if (renewal === own) renewal = undefined;
    for (const next of own.waiting) next(session.number === own.login ? outcome : "lost");
  };
  refreshTokenRquest(
    (reply) => {
      renewals++;
      DataHandle(reply, "refreshToken");
      end("renewed");
    },
    (refusal) => {
      const reason = LOGOUTS.get(refusal ?? "");
      if (reason) forceLogout(reason);
      end({ refusal });
    },
    () => end("lost"),
  );
}

/** Sends a call to the cloud; one that meets an expired token is sent once more with a new one. */
export function Request(options: RequestOptions): void {
  const { successCallBack, failCallBack, lostCallBack = () => {} } = options;
  const finish = (result: Result) => ("record" in result ? successCallBack(result.record) : failCallBack(result.text));
  const repeat = () => {
    const { token, userId } = AppData;
    sendCall({ ...options, headers: { ...options.headers, token, userId } }, finish, lostCallBack);
  };
  const before = renewals;
  sendCall(
    options,
    (result) => {
      // Nobody is logged in to an account when there is nothing to renew.
      const isAccount = options.headers["token"] || AppData.refreshToken;
      if (!("code" in result) || result.code !== "2601" || options.farewell || !isAccount) finish(result);
      else if (renewals !== before) repeat();
      else {
        renewToken((end) => {
          if (end === "renewed") repeat();
          else if (end === "lost") lostCallBack();
          // No login asked, so no logout will answer.
          else if (!options.headers["token"]) finish(result);
          else if (end.refusal === "2501") lostCallBack();
          else failCallBack(end.refusal === "2608" ? "" : getErrorMessage(end.refusal));
        });
      }
    },
    lostCallBack,
  );
}
