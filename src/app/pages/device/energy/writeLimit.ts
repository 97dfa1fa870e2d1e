import type { DeviceRecord, Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { appText } from "#app/translation/appText";

/** Tells a meter its limits, which are a setting of it or a part of its state, and the user how that went. */
export const writeLimit = (
  write: typeof publishToConfigWithResult,
  { gatewayDeviceKey = "", deviceKey }: DeviceRecord,
  limits: Fields,
): void => write(gatewayDeviceKey, deviceKey, "write", limits, () => toastShow(appText("限值设置成功")), toastShow);
