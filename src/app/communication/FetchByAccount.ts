import type { Fields } from "../base/records";

export type Ok = (reply: Fields) => void;
/** Gets a text ready to show, or one of the markers "versionERROR", "2534" and "2535". */
export type Fail = (text: string) => void;

export interface BrokerCredentials {
  brokerName: string;
  brokerPassword: string;
}

/** Logs in with a password ("username", "email", "wechat") or an SMS code ("code"). */
export function verifycodeLogin(
  _type: "username" | "email" | "wechat" | "code",
  _account: string,
  _secret: string,
  _ok: (credentials: BrokerCredentials) => void,
  _fail: Fail,
): void {}

/** Asks the cloud to send an SMS code: {`wechat`: the phone number, `type`: "wechat"}. */
export function verifycodeLoginGetCode(_body: Fields, _ok: Ok, _fail: Fail): void {}

/** Asks for the code of a password reset: {`mobileNumber`}. */
export function forgetPasswordGetVerifycode(_body: Fields, _ok: Ok, _fail: Fail): void {}

/** Asks for the code of a registration: {`mobileNumber`}. */
export function getVerifyCode(_body: Fields, _ok: Ok, _fail: Fail): void {}

/** Sets the first password of an account that was opened by SMS code. */
export function verifycodeLoginChangeUserInfo(_body: Fields, _ok: Ok, _fail: Fail): void {}

/** Loads the whole home from the cloud into the model. */
export function InitDataAfterConnect(_ok: Ok, _fail: Fail): void {}

export function mobileInfoUpload(): void {}
