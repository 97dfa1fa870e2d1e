import { convertSnToType } from "#app/base/DeviceType";
import { kindOf } from "./deviceKinds";

const SMART_GATEWAYS = ["diraruGateway", "blueToothGateway", "multifunctionalGateway"];

/** Whether a device is offline until somebody tells it the home's Wi-Fi. */
export const needsNetwork = (sn: string): boolean =>
  kindOf(sn)?.wifi !== undefined || SMART_GATEWAYS.includes(convertSnToType(sn));
