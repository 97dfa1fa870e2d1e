import { flags } from "#app/base/flags";
import { cleanAppData } from "#app/model/AppData";
import { endSession, session } from "#app/model/session";

/** Logs in to the cloud, with a home that contains nothing. */
export function logInToEmptyHome(): void {
  cleanAppData();
  // End the previous test's login, and with it the requests that the test left pending.
  endSession();
  flags.__login__ = true;
  session.loaded = true;
}
