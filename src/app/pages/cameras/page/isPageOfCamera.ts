import type { Fields } from "#app/base/records";
import type { Route } from "#app/navigation/stack";

/** Whether a page shows this camera, or what it has kept. */
export const isPageOfCamera = ({ params }: Route, deviceKey: string): boolean =>
  (params?.["deviceKey"] ?? (params?.["cameraData"] as Fields | undefined)?.["deviceKey"]) === deviceKey;
