import { opener } from "#app/navigation/opener";

export interface CameraAlarmInputs {
  deviceKey: string;
}

/** What a camera has reported, with its pictures. */
export const openCameraAlarms = opener("EzvizAlarmCenter");
