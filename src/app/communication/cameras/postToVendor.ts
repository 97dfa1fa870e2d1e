import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { bindToLogin } from "#app/model/session";
import { hostSettings } from "#app/platform/hostSettings";
import { type HttpCall, httpRequest } from "#app/platform/http";
import { appText } from "#app/translation/appText";
import type { CameraVendorServers } from "../../../settings";

/**
 * Sends a POST request to a camera vendor. `fail` receives the reason, also if the server isn't configured. Ignores
 * replies that arrive after a logout.
 */
export function postToVendor(
  server: keyof CameraVendorServers,
  path: string,
  call: Pick<HttpCall, "headers" | "body" | "timeout">,
  ok: (reply: Fields) => void,
  fail: (text: string) => void,
): void {
  const address = hostSettings.cameraMakers?.[server];
  if (!address) {
    fail(appText("此功能暂不可用"));
    return;
  }
  httpRequest(
    { method: "POST", url: `${address}/${path}`, ...call },
    bindToLogin(({ body }) => {
      const reply = parseRecord(body);
      if (reply) ok(reply);
      else fail(appText("失败，请重试"));
    }),
    bindToLogin(() => fail(appText("网络请求失败"))),
  );
}
