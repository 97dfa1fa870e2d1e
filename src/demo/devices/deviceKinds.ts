import { convertSnToType } from "../../app/base/DeviceType";
import type { DeviceKind } from "./DeviceKind";
import { gateways } from "./gateways";
import { lamps } from "./lamps";

/** All kinds of device that the demo home can play, by type name. */
export const deviceKinds = { ...gateways, ...lamps };

export type KindName = keyof typeof deviceKinds;

/** The kind that a serial number tells; a device of another kind takes over whatever is written. */
export const kindOf = (sn: string | undefined): DeviceKind | undefined =>
  (deviceKinds as Record<string, DeviceKind>)[convertSnToType(sn)];
