import type { CSSProperties } from "react";
import { useState } from "react";
import { toastShow } from "#app/base/toast";
import {
  type Fail,
  forgetPasswordGetVerifycode,
  getVerifyCode,
  verifycodeLoginGetCode,
} from "#app/communication/requests/FetchByAccount";
import { failureText } from "#app/communication/rest/failureText";
import { appText } from "#app/translation/appText";
import { useCountdown } from "../hooks/useCountdown";
import { isPhoneNumber } from "./accountForm";

const sent = () => {};

const REQUESTS = {
  isVerifyCodeLogin: (wechat: string, fail: Fail) => verifycodeLoginGetCode({ wechat, type: "wechat" }, sent, fail),
  isForgetPassword: (mobileNumber: string, fail: Fail) => forgetPasswordGetVerifycode({ mobileNumber }, sent, fail),
  isAccountRegister: (mobileNumber: string, fail: Fail) => getVerifyCode({ mobileNumber }, sent, fail),
};

/** The purpose of the code. */
export type CodePurpose = keyof typeof REQUESTS;

interface VerifyCodeButtonProps {
  /** The phone number that the user has typed. */
  checkNumber: string;
  type?: CodePurpose;
  /** Length of the countdown (s). */
  maxTime?: number;
  isWhiteBG?: boolean;
  customStyle?: CSSProperties;
}

/** Requests an SMS code from the cloud. The button is disabled until the countdown has ended. */
export function VerifyCodeButton({
  checkNumber,
  type,
  maxTime = 60,
  isWhiteBG = true,
  customStyle,
}: VerifyCodeButtonProps) {
  const { left, start } = useCountdown(1, () => setWasRequested(true));
  const [wasRequested, setWasRequested] = useState(false);
  const press = () => {
    if (!checkNumber) {
      toastShow(appText("请输入手机号"));
    } else if (!isPhoneNumber(checkNumber)) {
      toastShow(appText("手机号码有误，请重填"));
    } else {
      start(maxTime);
      if (type) REQUESTS[type](checkNumber, (failure) => toastShow(failureText(failure)));
    }
  };
  const idle = appText(wasRequested ? "重新获取" : "点击获取");
  return (
    <button
      type="button"
      className={isWhiteBG ? "code hit" : "code hit over"}
      style={customStyle}
      disabled={left !== undefined}
      onClick={press}
    >
      {left === undefined ? idle : `${left}${appText("秒")}`}
    </button>
  );
}
