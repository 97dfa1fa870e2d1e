import type { Navigator } from "#app/navigation/stack";
import type { PhoneProof } from "./openNewPassword";

export interface RegisterInputs extends Partial<PhoneProof> {
  /** Gets the new account's name. */
  registered?(userName: string): void;
}

/** Opens an account; with a proof it gets that phone number. */
export const openRegister = (navigator: Navigator, name: string, inputs?: RegisterInputs): void =>
  navigator.push({ name, component: "RegisterPage", params: inputs });
