import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import type { DeviceRecord } from "#app/base/records";

/**
 * Returns whether a touch panel's settings must be loaded from the cloud. For most plain panels the cloud has no more
 * than the phone.
 */
export const needsCloudConfig = ({ attachInfo, sn }: DeviceRecord): boolean =>
  Boolean(attachInfo?.touch?.isSwitch || attachInfo?.touch?.isLit) ||
  appDeviceSn.SceneTouchPanelTypeCodeArray.has(typeCodeOf(sn));
