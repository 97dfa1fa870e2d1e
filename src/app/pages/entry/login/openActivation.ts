import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

export interface ActivationInputs {
  phoneNum: string;
  verifyCode: string;
}

/** Opens the registration of a phone number that has no account yet. */
export const openActivation = (navigator: Navigator, inputs: ActivationInputs): void =>
  navigator.push({ name: appText("注册"), component: "RegisterPageVerrifyCodeLogin", params: inputs });
