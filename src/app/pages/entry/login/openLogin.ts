import type { Navigator } from "#app/navigation/stack";

/** The reason for a logout. */
export interface Logout {
  isQuit?: boolean;
  passwordChanged?: boolean;
}

/** Closes all pages and opens the login, which ends the current login. */
export const openLogin = (navigator: Navigator, logout: Logout): void =>
  navigator.resetTo({ name: "SMSLoginPage", component: "SMSLoginPage", data: logout });
