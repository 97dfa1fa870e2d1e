import type { Navigator } from "#app/navigation/stack";

interface PasswordChange {
  /** The account has expired. When the cloud logs it out, the user returns to the login page. */
  accountFailture?: boolean;
}

export const openPasswordChange = (navigator: Navigator, name: string, inputs?: PasswordChange): void =>
  navigator.push({ name, component: "ChangePasswordPage", params: inputs });
