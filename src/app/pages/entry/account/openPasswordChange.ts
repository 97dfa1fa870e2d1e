import type { Navigator } from "#app/navigation/stack";

interface PasswordChange {
  /** The account let nobody in any more. When the cloud logs it out, the login below takes over. */
  accountFailture?: boolean;
}

export const openPasswordChange = (navigator: Navigator, name: string, inputs?: PasswordChange): void =>
  navigator.push({ name, component: "ChangePasswordPage", params: inputs });
