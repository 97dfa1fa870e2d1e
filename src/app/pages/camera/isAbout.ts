import type { Fields } from "../../base/records";
import type { Route } from "../../navigation/stack";

/** Whether a page shows this camera, or what it has kept. */
export const isAbout = ({ params }: Route, deviceKey: string): boolean =>
  (params?.["deviceKey"] ?? (params?.["cameraData"] as Fields | undefined)?.["deviceKey"]) === deviceKey;
