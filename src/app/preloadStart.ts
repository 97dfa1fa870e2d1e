import { openHomeCache } from "#app/model/openHomeCache";
import { Storage } from "#app/model/Storage";
import { parseAccounts, readSavedLogin, type SavedLogin } from "#app/model/savedAccounts";
import { prepareMqtt } from "#app/platform/mqtt";
import { restoreServerSet } from "./restoreServerSet";

/** Asks the phone for what the first screen needs, while the code of the screens is on its way. */
export function preloadStart(): Promise<SavedLogin> {
  Storage.get("account", (text) => {
    if (parseAccounts(text).length === 0) return;
    // A saved account logs in by itself, as a rule, and the phone's copy of its home takes longest to open.
    openHomeCache().catch(() => {});
    prepareMqtt();
  });
  // Before anybody can know who logs in, so no login goes to the wrong server.
  restoreServerSet();
  return readSavedLogin();
}
