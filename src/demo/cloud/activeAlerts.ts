import { parseJson, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";

/** Returns a rule's condition as the app words it, or `undefined` if it has no bounds. */
function wordingOf({ min, max }: Fields): string | undefined {
  if (min !== undefined && max !== undefined) return `${min}℃≤温度≤${max}℃`;
  if (min !== undefined) return `温度≥${min}℃`;
  return max === undefined ? undefined : `温度≤${max}℃`;
}

/** Conditions of a device's temperature rules that are met now. */
function rulesMet({ record, state }: Device): string[] {
  const now = Number.parseFloat(state.function["current_temp"]);
  const rules = recordsIn(parseJson(record.alarmConfig));
  return rules.flatMap(({ switch: position, function: condition }) => {
    const { min = -Infinity, max = Infinity } = condition ?? {};
    const wording = wordingOf(condition ?? {});
    return wording && position !== "off" && min <= now && now <= max ? [wording] : [];
  });
}

/** Messages about a device's current state, each with its title. */
export function activeAlerts(device: Device): Map<string, string> {
  const alarm = kindOf(device.record.sn)?.alarmCause?.(device.state.function);
  const alerts = new Map(rulesMet(device).map((rule) => [rule, "温度提醒"]));
  return alarm ? alerts.set(alarm, "报警信息") : alerts;
}
