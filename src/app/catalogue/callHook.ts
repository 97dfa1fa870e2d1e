import type { AttachInfo } from "#app/base/attachInfo";
import type { HomeRecord, VdeviceRecord } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";
import { isVirtual } from "./commandTarget";
import { isVrv } from "./kindGroups";

interface HookResults {
  onOffState: unknown;
  icon: string | undefined;
  switchStateString: string | undefined;
  iconOverride: "alarm" | "stop" | undefined;
}

export const hasOutdoorAddr = ({ deviceInfo }: VdeviceRecord): boolean => deviceInfo !== undefined && isVrv(deviceInfo);

const inputsOf = (record: HomeRecord, hook: keyof HookResults): unknown[] => {
  if (isVirtual(record)) return hasOutdoorAddr(record) ? [record.channel, record.outdoorAddr] : [record.channel];
  return hook === "switchStateString" ? [stateOf(record).configuration, record] : [];
};

/** Calls a state hook of the record's descriptor. Returns `undefined` if the kind doesn't have it. */
export function callHook<H extends keyof HookResults>(record: HomeRecord, hook: H): HookResults[H] | undefined {
  const info = record.attachInfo as (AttachInfo & Record<H, (...inputs: unknown[]) => HookResults[H]>) | undefined;
  return info?.[hook]?.(stateOf(record).function, ...inputsOf(record, hook));
}
