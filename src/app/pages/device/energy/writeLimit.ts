import type { DeviceRecord, Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { appText } from "#app/translation/appText";

/** Sends limits to a meter, as part of its configuration or its state, and shows the result. */
export const writeLimit = (
  write: typeof publishToConfigWithResult,
  { gatewayDeviceKey = "", deviceKey }: DeviceRecord,
  limits: Fields,
): void => write(gatewayDeviceKey, deviceKey, "write", limits, () => toastShow(appText("限值设置成功")), toastShow);
