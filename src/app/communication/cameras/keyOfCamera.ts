import { DeviceType } from "../../base/DeviceType";
import type { Camera } from "./Camera";

/** The key under which the cloud knows a camera. */
export const keyOfCamera = ({ maker, deviceId }: Camera): string =>
  `${maker === "ezviz" ? DeviceType.TYPE_EZVIZ : DeviceType.TYPE_LECHANGE}${deviceId}`;
