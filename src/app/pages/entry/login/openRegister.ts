import type { Navigator } from "#app/navigation/stack";
import type { VerifiedPhone } from "./openNewPassword";

export interface RegisterInputs extends Partial<VerifiedPhone> {
  /** Called with the name of the new account. */
  registered?(userName: string): void;
}

/** Opens the registration. With a `VerifiedPhone` the account gets that phone number. */
export const openRegister = (navigator: Navigator, name: string, inputs?: RegisterInputs): void =>
  navigator.push({ name, component: "RegisterPage", params: inputs });
