import type { DeviceRecord } from "#app/base/records";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { changeField } from "#app/pages/device/changeField";
import { type RuleChange, replaceRule, rulesOf } from "./alarmConfig";

/** Lays a change over the rules as they are known now, and has the cloud keep them all. */
export function changeRules(deviceKey: string, change: RuleChange, ok: Ok, fail: Fail): void {
  const next = (device: DeviceRecord) => {
    const rules = replaceRule(rulesOf(device), change);
    return rules && JSON.stringify(rules);
  };
  changeField(deviceKey, "alarmConfig", next, ok, fail);
}
