import { opener } from "#app/navigation/opener";

export interface CameraAlarmInputs {
  deviceKey: string;
}

/** Opens the alarms of a camera, with their photos. */
export const openCameraAlarms = opener("EzvizAlarmCenter");
