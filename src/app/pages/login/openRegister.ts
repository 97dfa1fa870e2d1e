import type { Navigator } from "../../navigation/stack";
import type { PhoneProof } from "./openNewPassword";

/** Opens an account; with a proof it gets that phone number. */
export const openRegister = (navigator: Navigator, name: string, proof?: PhoneProof): void =>
  navigator.push({ name, component: "RegisterPage", params: proof });
