import type { Navigator } from "#app/navigation/stack";

export interface UserNameInputs {
  getUserName(name: string): void;
  getCellphoneNumber(number: string): void;
  /** The page to change the phone number opens next, because it requires a user name. */
  showNext?: boolean;
}

export const openUserNameForm = (navigator: Navigator, name: string, inputs: UserNameInputs): void =>
  navigator.push({ name, component: "ChangeUserName", params: inputs });
