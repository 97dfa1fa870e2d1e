import type { Navigator } from "#app/navigation/stack";

export interface PhoneChangeInputs {
  getCellphoneNumber(number: string): void;
  timeLeft?: number;
}

/** For an account that has a phone number. */
export const openPhoneChange = (navigator: Navigator, name: string, inputs: PhoneChangeInputs): void =>
  navigator.push({ name, component: "ChangeCellphoneNumber", params: inputs });
