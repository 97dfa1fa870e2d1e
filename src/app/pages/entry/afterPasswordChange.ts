import { AppData } from "#app/model/AppData";

/**
 * What follows once the cloud has another password, also for who has left the page: the old one proves nothing any more, and
 * would still open the copy of the home that this phone keeps.
 */
export const afterPasswordChange = (ok: () => void) => (): void => {
  AppData.password = "";
  ok();
};
