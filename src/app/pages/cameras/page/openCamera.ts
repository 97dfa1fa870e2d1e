import type { DeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import { isPageOfCamera } from "./isPageOfCamera";

/** The live picture. Each maker's cameras have a `page` of their own. */
export const openCamera = (navigator: Navigator, page: string, cameraData: DeviceRecord): void =>
  navigator.push({ name: page, component: page as "EzvizLivePage", params: { cameraData } });

/** The same after an alarm, unless the user is there already, or watches what that camera sees. */
export function openAlarmedCamera(navigator: Navigator, page: string, cameraData: DeviceRecord): void {
  const top = navigator.getCurrentRoutes().at(-1)!;
  const isThere = [page, "CameraLivePage"].includes(top.component) && isPageOfCamera(top, cameraData.deviceKey);
  if (!isThere) openCamera(navigator, page, cameraData);
}
