import type { DeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

/** Lowest and highest temperature that can be set, in whole ℃. */
export type TemperatureRange = readonly [lowest: number, highest: number];

export interface ProgramInputs {
  data: DeviceRecord;
  range: TemperatureRange;
}

/** Opens the weekly program of a device that heats. */
export const openProgram = (navigator: Navigator, data: DeviceRecord, range: TemperatureRange): void =>
  navigator.push({
    name: "ElecFloorHeatingTemControlPanelSetting",
    component: "ElecFloorHeatingTemControlPanelSetting",
    params: { data, range } satisfies ProgramInputs,
  });
