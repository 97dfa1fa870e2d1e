import type { Navigator } from "#app/navigation/stack";

/** Why nobody is logged in any more. */
export interface Logout {
  isQuit?: boolean;
  passwordChanged?: boolean;
}

/** Closes all that is open: a logout. */
export const openLogin = (navigator: Navigator, logout: Logout): void =>
  navigator.resetTo({ name: "SMSLoginPage", component: "SMSLoginPage", data: logout });
