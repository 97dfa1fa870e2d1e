import { updateDevice } from "../../../communication/requests/DeviceRequests";
import type { Fail, Ok } from "../../../communication/rest/Fetch";
import { AppData } from "../../../model/AppData";
import { session } from "../../../model/session";
import { wake } from "../../../model/wake";
import { appText } from "../../../translation/appText";
import { type RuleChange, replaceRule, rulesOf } from "./alarmConfig";

/** How long after the tap the cloud hears of it (ms). */
export const BEFORE_WRITE = 2000;

/**
 * Lays a change over the rules as they are known now, and has the cloud keep them all. The phone's own copy of the home
 * has none: laid over that, a change would delete the others.
 */
export function changeRules(deviceKey: string, change: RuleChange, ok: Ok, fail: Fail): void {
  const rules = session.loaded ? replaceRule(rulesOf(AppData.deviceMap.get(deviceKey)), change) : undefined;
  if (!rules) {
    fail(appText("设置失败"));
    return;
  }
  const alarmConfig = JSON.stringify(rules);
  const taken = (reply: object) => {
    // The next change goes on from here, also when the cloud's notice is late.
    const device = AppData.deviceMap.get(deviceKey);
    if (device) device.alarmConfig = alarmConfig;
    wake(`d:${deviceKey}`);
    ok(reply);
  };
  updateDevice({ deviceKey, alarmConfig }, taken, fail);
}
