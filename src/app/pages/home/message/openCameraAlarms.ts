import type { Navigator } from "#app/navigation/stack";

export interface CameraAlarmInputs {
  deviceKey: string;
}

/** What a camera has reported, with its pictures. */
export const openCameraAlarms = (navigator: Navigator, inputs: CameraAlarmInputs): void =>
  navigator.push({ name: "EzvizAlarmCenter", component: "EzvizAlarmCenter", params: inputs });
