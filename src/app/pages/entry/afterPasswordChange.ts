import { AppData } from "#app/model/AppData";

/**
 * Returns a callback for a changed password, which runs even if the page has closed. It deletes the old password,
 * because this would still open the cached home.
 */
export const afterPasswordChange = (ok: () => void) => (): void => {
  AppData.password = "";
  ok();
};
