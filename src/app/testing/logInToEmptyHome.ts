import { flags } from "#app/base/flags";
import { cleanAppData } from "#app/model/AppData";
import { endSession, session } from "#app/model/session";

/** The phone has just logged in to the cloud, and its home has nothing in it. */
export function logInToEmptyHome(): void {
  cleanAppData();
  // What the last test left unanswered ends with its login.
  endSession();
  flags.__login__ = true;
  session.loaded = true;
}
