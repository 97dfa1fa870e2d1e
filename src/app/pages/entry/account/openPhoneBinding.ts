import type { Navigator } from "#app/navigation/stack";

export interface PhoneBindingInputs {
  title?: string;
  loadingMessage?: string;
  timeLeft?: number;
  getCellphoneNumber?(number: string): void;
  /** The number is for a camera vendor's account. The caller requests and checks the code, and closes this page. */
  isCamera?: boolean;
  getCameraVerifyCode?(number: string): void;
  getCameraSubmit?(number: string, code: string): void;
  /** The account has expired, and needs a new password as well. */
  accountFailture?: boolean;
}

/** Opens the page to bind a phone number to an account without one: the user's, or with `isCamera` a camera vendor's. */
export const openPhoneBinding = (navigator: Navigator, name: string, inputs: PhoneBindingInputs): void =>
  navigator.push({ name, component: "BindCellphoneNumber", params: inputs });
