import type { Navigator } from "#app/navigation/stack";

export interface PhoneBindingInputs {
  title?: string;
  loadingMessage?: string;
  timeLeft?: number;
  getCellphoneNumber?(number: string): void;
  /** The number is for the camera cloud: the page that wants it has the code sent and checked, and closes this one. */
  isCamera?: boolean;
  getCameraVerifyCode?(number: string): void;
  getCameraSubmit?(number: string, code: string): void;
  /** The account let nobody in any more; it takes a new password as well. */
  accountFailture?: boolean;
}

/** For an account that has no phone number yet. */
export const openPhoneBinding = (navigator: Navigator, name: string, inputs: PhoneBindingInputs): void =>
  navigator.push({ name, component: "BindCellphoneNumber", params: inputs });
