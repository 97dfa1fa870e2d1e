import type { getDeviceBindStatus } from "#app/communication/requests/BindRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";

const isText = (value: unknown): value is string => typeof value === "string" && value !== "";

/**
 * Returns a text with the partly hidden owner of a camera that can't be added, "" if the cloud doesn't report the
 * owner.
 */
export function bindStatusText({ result, wechat, username }: ReplyOf<typeof getDeviceBindStatus>): string {
  if (String(result) !== "0") return appText("已经被其他系统绑定");
  // Hides five digits of a phone number, and one letter of a name.
  const [owner, own, rest] = isText(wechat) ? [wechat, AppData.wechat, 8] : [username, AppData.userName, 4];
  if (!isText(owner)) return "";
  if (owner === own) return appText("已经被当前账号绑定");
  return `${appText("已经被")}${owner.slice(0, 3)}****${owner.slice(rest)}${appText("账号绑定")}`;
}
