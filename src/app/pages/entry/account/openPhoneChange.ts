import type { Navigator } from "#app/navigation/stack";

export interface PhoneChangeInputs {
  getCellphoneNumber(number: string): void;
  timeLeft?: number;
}

/** Opens the page to change the phone number of an account. */
export const openPhoneChange = (navigator: Navigator, name: string, inputs: PhoneChangeInputs): void =>
  navigator.push({ name, component: "ChangeCellphoneNumber", params: inputs });
