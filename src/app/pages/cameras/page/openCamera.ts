import type { DeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import { isPageOfCamera } from "./isPageOfCamera";

/** Opens a camera. Each vendor's cameras have a separate `page`. */
export const openCamera = (navigator: Navigator, page: string, cameraData: DeviceRecord): void =>
  navigator.push({ name: page, component: page as "EzvizLivePage", params: { cameraData } });

/** Opens a camera after an alarm, unless its page or its live video is already on top. */
export function openAlarmedCamera(navigator: Navigator, page: string, cameraData: DeviceRecord): void {
  const top = navigator.getCurrentRoutes().at(-1)!;
  const isThere = [page, "CameraLivePage"].includes(top.component) && isPageOfCamera(top, cameraData.deviceKey);
  if (!isThere) openCamera(navigator, page, cameraData);
}
