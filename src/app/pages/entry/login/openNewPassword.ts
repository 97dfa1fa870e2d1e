import type { Navigator } from "#app/navigation/stack";

/** A phone number and the SMS code that proves whose it is. */
export interface PhoneProof {
  phoneNum: string;
  VerifyCode: string;
}

export const openNewPassword = (navigator: Navigator, name: string, proof: PhoneProof): void =>
  navigator.push({ name, component: "NewPasswordPage", params: proof });
