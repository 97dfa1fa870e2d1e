import type { DefenceRecord } from "#app/base/records";
import { isSiren } from "../devices/alarms";
import { onOffCommand } from "../devices/deviceKinds";
import { buildAction } from "./buildScene";
import { findTarget, type House } from "./House";
import type { PlannedZone } from "./HousePlan";

/** Returns the record of a planned security zone, without its ids. */
export function buildZone(house: House, { name, isAlways = false, delay = 0, watches, alarms }: PlannedZone) {
  const alarmDevices = alarms.map((alarm) => findTarget(house, alarm));
  const sirens = alarmDevices.filter(({ device }) => isSiren(device!));
  return {
    defenceType: 0,
    defaultDefence: isAlways ? 0 : 1,
    alias: name,
    state: isAlways ? "enable" : "disable",
    sensorList: Object.entries(watches).map(([sensor, alarming]) => ({
      deviceKey: findTarget(house, sensor).device!.record.deviceKey,
      function: alarming,
    })),
    alarmList: alarmDevices.map((target) => buildAction(target, "on")),
    // Only sirens are switched off when the alarm is over.
    releaseList: sirens.map(({ device }) => ({
      deviceKey: device!.record.deviceKey,
      function: onOffCommand(device!.record.sn, false)!,
    })),
    delayTime: delay,
    alarmDelayTime: delay,
  } satisfies Partial<DefenceRecord> & Record<string, unknown>;
}
