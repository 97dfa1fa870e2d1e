import type { Navigator } from "#app/navigation/stack";

/** Purpose of the phone number. Defaults to a login. */
export interface PhoneCheckInputs {
  isForgetPassword?: boolean;
  isAccountRegister?: boolean;
}

/** Opens the page to verify a phone number with an SMS code. */
export const openPhoneCheck = (navigator: Navigator, name: string, inputs: PhoneCheckInputs): void =>
  navigator.push({ name, component: "SMSLoginPage", params: inputs });
