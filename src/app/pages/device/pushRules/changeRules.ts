import { updateDevice } from "../../../communication/requests/DeviceRequests";
import type { Fail, Ok } from "../../../communication/rest/Fetch";
import { AppData } from "../../../model/AppData";
import { session } from "../../../model/session";
import { appText } from "../../../translation/appText";
import { type AlarmConfigItem, replaceRule, rulesOf } from "./alarmConfig";

/** How long after the tap the cloud hears of it (ms). */
export const BEFORE_WRITE = 2000;

/**
 * Lays a change over the rules as they are known now, and has the cloud keep them all. The phone's own copy of the home
 * has none: laid over that, a change would delete the others.
 */
export function changeRules(
  deviceKey: string,
  old: AlarmConfigItem | undefined,
  next: AlarmConfigItem | undefined,
  ok: Ok,
  fail: Fail,
): void {
  const rules = session.loaded ? replaceRule(rulesOf(AppData.deviceMap.get(deviceKey)), old, next) : undefined;
  if (rules) updateDevice({ deviceKey, alarmConfig: JSON.stringify(rules) }, ok, fail);
  else fail(appText("设置失败"));
}
