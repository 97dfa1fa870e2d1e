import { openHomeCache } from "#app/model/openHomeCache";
import { Storage } from "#app/model/Storage";
import { parseAccounts, readSavedLogin, type SavedLogins } from "#app/model/savedAccounts";
import { prepareMqtt } from "#app/platform/mqtt";
import { preloadRows } from "#app/platform/sqlite";
import { restoreServerSet } from "./restoreServerSet";

/** Loads the stored rows of the cached home, or opens its database if there are none: SQLite loads slowly. */
async function preloadCache(): Promise<void> {
  if (!(await preloadRows())) await openHomeCache();
}

/** Reads what the first screen needs from the phone's storage, while the code of the screens loads. */
export function preloadStart(): Promise<SavedLogins> {
  Storage.get("account", (text) => {
    if (parseAccounts(text).length === 0) return;
    // A saved account usually logs in automatically, and opening its cached home takes longest.
    preloadCache().catch(() => {});
    prepareMqtt();
  });
  // Before the saved login is read: otherwise a login could be sent to the wrong server.
  restoreServerSet();
  return readSavedLogin();
}
