import { debug } from "#app/base/debug";
import { AppData, saveLogin } from "#app/model/AppData";
import type { CachedUser } from "#app/model/sqlCache";

/** Updates the account's data in the model and in the cache. */
export function saveUserInformation(change: Pick<CachedUser, "userName" | "wechat" | "email">): void {
  Object.assign(AppData, change);
  saveLogin(debug);
}
