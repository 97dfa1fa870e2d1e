import type { Navigator } from "#app/navigation/stack";

/** What the phone number is wanted for; nothing: to log in. */
export interface PhoneCheckInputs {
  isForgetPassword?: boolean;
  isAccountRegister?: boolean;
}

/** Proves by an SMS code whose phone it is. */
export const openPhoneCheck = (navigator: Navigator, name: string, inputs: PhoneCheckInputs): void =>
  navigator.push({ name, component: "SMSLoginPage", params: inputs });
