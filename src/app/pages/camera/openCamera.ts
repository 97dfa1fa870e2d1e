import type { HomeRecord } from "../../base/records";
import type { Navigator } from "../../navigation/stack";

/** The live picture. Each maker's cameras have a `page` of their own. */
export const openCamera = (navigator: Navigator, page: string, cameraData: HomeRecord): void =>
  navigator.push({ name: page, component: page, params: { cameraData } });
