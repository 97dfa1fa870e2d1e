import type { Navigator } from "#app/navigation/stack";

/** A phone number and the SMS code that verifies it. */
export interface VerifiedPhone {
  phoneNum: string;
  VerifyCode: string;
}

export const openNewPassword = (navigator: Navigator, name: string, proof: VerifiedPhone): void =>
  navigator.push({ name, component: "NewPasswordPage", params: proof });
