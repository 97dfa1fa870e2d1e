import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

export interface PhoneRegistrationInputs {
  phoneNum: string;
  verifyCode: string;
}

/** Opens the registration of a phone number that has no account yet. */
export const openPhoneRegistration = (navigator: Navigator, inputs: PhoneRegistrationInputs): void =>
  navigator.push({ name: appText("注册"), component: "RegisterPageVerrifyCodeLogin", params: inputs });
