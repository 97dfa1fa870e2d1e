import { debug } from "../../base/debug";
import { AppData, userInfo } from "../../model/AppData";
import { type CachedUser, saveUserInfo } from "../../model/sqlCache";

/** Takes over what has changed in the account, also into the phone's cache. */
export function saveUserInformation(change: Pick<CachedUser, "userName" | "wechat" | "email">): void {
  Object.assign(AppData, change);
  saveUserInfo(userInfo(), undefined, debug);
}
