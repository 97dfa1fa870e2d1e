import type { getDeviceBindStatus } from "#app/communication/requests/BindRequests";
import type { ReplyOf } from "#app/communication/rest/endpoint";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";

const isText = (value: unknown): value is string => typeof value === "string" && value !== "";

/** Whose a camera is that can't be added, as far as others may know; "" when the cloud doesn't tell. */
export function bindStatusText({ result, wechat, username }: ReplyOf<typeof getDeviceBindStatus>): string {
  if (String(result) !== "0") return appText("已经被其他系统绑定");
  // Of a phone number five digits are hidden, of a name one letter.
  const [owner, own, rest] = isText(wechat) ? [wechat, AppData.wechat, 8] : [username, AppData.userName, 4];
  if (!isText(owner)) return "";
  if (owner === own) return appText("已经被当前账号绑定");
  return `${appText("已经被")}${owner.slice(0, 3)}****${owner.slice(rest)}${appText("账号绑定")}`;
}
