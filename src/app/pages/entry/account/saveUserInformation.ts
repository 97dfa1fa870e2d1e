import { debug } from "#app/base/debug";
import { AppData, saveLogin } from "#app/model/AppData";
import type { CachedUser } from "#app/model/sqlCache";

/** Takes over what has changed in the account, also into the phone's cache. */
export function saveUserInformation(change: Pick<CachedUser, "userName" | "wechat" | "email">): void {
  Object.assign(AppData, change);
  saveLogin(debug);
}
