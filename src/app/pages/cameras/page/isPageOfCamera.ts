import type { Fields } from "#app/base/records";
import type { Route } from "#app/navigation/stack";

/** Whether a page belongs to this camera: its live video, recordings, snapshots or alarms. */
export const isPageOfCamera = ({ params }: Route, deviceKey: string): boolean =>
  (params?.["deviceKey"] ?? (params?.["cameraData"] as Fields | undefined)?.["deviceKey"]) === deviceKey;
