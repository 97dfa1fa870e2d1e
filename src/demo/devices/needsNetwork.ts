import { convertSnToType } from "#app/base/DeviceType";
import { kindOf } from "./deviceKinds";

const SMART_GATEWAYS = ["diraruGateway", "blueToothGateway", "multifunctionalGateway"];

/** Whether a new device is offline until it gets the home's Wi-Fi credentials. */
export const needsNetwork = (sn: string): boolean =>
  kindOf(sn)?.wifi !== undefined || SMART_GATEWAYS.includes(convertSnToType(sn));
