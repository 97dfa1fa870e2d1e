import type { DeviceRecord } from "#app/base/records";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { updateDeviceField } from "#app/pages/device/updateDeviceField";
import { applyRuleChange, type RuleChange, rulesOf } from "./alarmConfig";

/** Applies a change to the current rules, and saves all of them in the cloud. */
export function changeRules(deviceKey: string, change: RuleChange, ok: Ok, fail: Fail): void {
  const next = (device: DeviceRecord) => {
    const rules = applyRuleChange(rulesOf(device), change);
    return rules && JSON.stringify(rules);
  };
  updateDeviceField(deviceKey, "alarmConfig", next, ok, fail);
}
