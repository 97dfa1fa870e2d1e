import { asString } from "#app/base/asString";
import { AppData, DataHandle } from "#app/model/AppData";
import { deviceInfo } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import {
  CHANGE_CELLPHONENUMBER,
  CHANGE_PASSWORD,
  CHANGE_PUHSOUND,
  CONTROL_POWER,
  FEEDBACK,
  FEEDBACK_LIST,
  GET_POWERDATA,
  GET_USERCONFIG,
  GET_VERIFICATIONCODE,
  GET_VERIFY_CODE,
  LOGIN,
  LOGIN_VERIFY,
  LOGIN_VERIFY_CHANGEUSERIBFO,
  LOGIN_VERIFY_CODE,
  MOBILE_INFO,
  PASSWORD_RESET,
  PASSWORD_VERIFY_CODE,
  REGISTER_CHECK,
  REGISTER_USERINFO,
  SAVE_USERNAME,
} from "../rest/AppUrl";
import { appInfoFields } from "../rest/appInfoFields";
import { anonymousHeaders, asBody, endpoint, type ReplyOf, standardHeaders, tokenHeaders } from "../rest/endpoint";
import type { Fail, Ok } from "../rest/Fetch";
import { listWith, maybeText, recordWith, requiredId, stringOrNumber, unparsed } from "../rest/replyParsers";

export type { Fail, Ok } from "../rest/Fetch";

export interface BrokerCredentials {
  brokerName: string;
  brokerPassword: string;
}

type LoggedIn = (credentials: BrokerCredentials) => void;

const loggedIn = recordWith({ userName: maybeText, brokerName: asString, brokerPassword: asString });
const login = endpoint("POST", LOGIN, anonymousHeaders, asBody, loggedIn);
const loginVerify = endpoint("POST", LOGIN_VERIFY, anonymousHeaders, asBody, loggedIn);

/** Returns a callback that stores the reply to a login. `password` is empty after a login by SMS code. */
function loginReplyHandler(account: string, password: string, ok: LoggedIn, fail: Fail): Ok<ReplyOf<typeof login>> {
  return (reply) => {
    const { userName, brokerName, brokerPassword } = reply;
    if (!brokerName) return fail(appText("失败，请重试"));
    // Always set together: the password also opens door locks, so it must be that of this account.
    Object.assign(AppData, { userName, loginAccount: account, password });
    DataHandle(reply);
    ok({ brokerName, brokerPassword });
  };
}

/** Logs in by e-mail address and password. */
export function Login(email: string, password: string, ok: LoggedIn, fail: Fail): void {
  login({ email, password, ...appInfoFields }, loginReplyHandler(email, password, ok, fail), fail);
}

/** Logs in with a password ("username", "email", "wechat") or an SMS code ("code"). */
export function verifycodeLogin(
  type: "username" | "email" | "wechat" | "code",
  account: string,
  secret: string,
  ok: LoggedIn,
  fail: Fail,
): void {
  const byCode = type === "code";
  const proof = byCode ? { wechat: account, code: secret } : { [type]: account, password: secret };
  loginVerify({ type, ...proof, ...appInfoFields }, loginReplyHandler(account, byCode ? "" : secret, ok, fail), fail);
}

const uploadInfo = endpoint("POST", MOBILE_INFO, standardHeaders);

/** Sends information about this phone to the cloud. The result is ignored. */
export function mobileInfoUpload(): void {
  uploadInfo(
    deviceInfo(),
    () => {},
    () => {},
  );
}

// Requests for an SMS code return only whether it was sent. The code that the user types is sent as `code` in the body
// of the request that needs it, and only the cloud checks it.

/** For a registration: {`mobileNumber`}. */
export const getVerifyCode = endpoint("POST", GET_VERIFY_CODE, anonymousHeaders);
/** For a forgotten password: {`mobileNumber`}. */
export const forgetPasswordGetVerifycode = endpoint("POST", PASSWORD_VERIFY_CODE, anonymousHeaders);
/** For a login: {`wechat`: the phone number, `type`: "wechat"}. */
export const verifycodeLoginGetCode = endpoint("POST", LOGIN_VERIFY_CODE, anonymousHeaders);
/** For a new phone number, when logged in: {`mobileNumber`}. */
export const getVerificationCode = endpoint("POST", GET_VERIFICATIONCODE);

/** {`type`: "username", `username`} */
export const checkIsUserNameRegistered = endpoint("POST", REGISTER_CHECK, anonymousHeaders);
/** {`modifyType`: 4, `type`, `userName`, `password`, `passwdModification`}, by phone also `wechat` and `code`. */
export const userRegister = endpoint("POST", REGISTER_USERINFO, anonymousHeaders);
/** Sets the first password of an account that was opened by SMS code. */
export const verifycodeLoginChangeUserInfo = endpoint("POST", LOGIN_VERIFY_CHANGEUSERIBFO, anonymousHeaders);
/** {`modifyType`: 5, `wechat`, `password`, `code`} */
export const forgetPassword = endpoint("PUT", PASSWORD_RESET, anonymousHeaders);
/** {`modifyType`: 6, `password`: the old one, `passwdModification`: the new one} */
export const changePassword = endpoint("PUT", CHANGE_PASSWORD);
/** {`username`} */
export const saveUserName = endpoint("POST", SAVE_USERNAME);
/** {`wechat`: the new number, `password`, `code`} */
export const changeCellphoneNumber = endpoint("POST", CHANGE_CELLPHONENUMBER);

/** {`nameList`: ["pushSound"]} or {`nameList`: ["pushPhone"]}: the setting to load. */
export const getUserConfig = endpoint(
  "POST",
  GET_USERCONFIG,
  standardHeaders,
  asBody,
  recordWith({ pushSound: unparsed, pushPhone: unparsed }),
);
/** {`name`, `value`: JSON text} */
export const changePushSound = endpoint("POST", CHANGE_PUHSOUND);

/** {`deviceKey`, `flag`: the period, `startTime`, `endTime`} */
export const getPowerData = endpoint(
  "PUT",
  GET_POWERDATA,
  standardHeaders,
  asBody,
  recordWith({
    electricityList: listWith({
      date: stringOrNumber,
      electricity: stringOrNumber,
      /** Only in data by the minute. */
      power: stringOrNumber,
      voltage: stringOrNumber,
      current: stringOrNumber,
    }),
  }),
);
/** {`deviceKey`, `serverCommand`: "write_switch", `switch_ch1`}. Succeeded only if `isError` is false in the reply. */
export const controlPower = endpoint("POST", CONTROL_POWER, standardHeaders, asBody, recordWith({ isError: unparsed }));

/** {`type`: 1} */
export const feedbackList = endpoint(
  "POST",
  FEEDBACK_LIST,
  tokenHeaders,
  asBody,
  recordWith({ category: recordWith({ 1: listWith({ id: requiredId, name: asString }) }) }),
);
/** {`categoryId`, `textContent`, `contactInformation`, `userId`, `imageContent`} */
export const feedback = endpoint("POST", FEEDBACK, tokenHeaders);
