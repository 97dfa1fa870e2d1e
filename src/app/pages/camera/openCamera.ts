import type { DeviceRecord, HomeRecord } from "../../base/records";
import type { Navigator } from "../../navigation/stack";
import { isAbout } from "./isAbout";

/** The live picture. Each maker's cameras have a `page` of their own. It isn't opened over itself, nor over its picture. */
export function openCamera(navigator: Navigator, page: string, cameraData: HomeRecord): void {
  const { deviceKey } = cameraData as DeviceRecord;
  const top = navigator.getCurrentRoutes().at(-1);
  const isWatched = top && [page, "CameraLivePage"].includes(top.component) && isAbout(top, deviceKey);
  if (!isWatched) navigator.push({ name: page, component: page, params: { cameraData } });
}
