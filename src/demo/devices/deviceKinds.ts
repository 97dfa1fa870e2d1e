import { convertSnToType } from "../../app/base/DeviceType";
import { curtains } from "./curtains";
import type { DeviceKind } from "./DeviceKind";
import { gateways, intercoms } from "./gateways";
import { lamps } from "./lamps";

/** Families of devices that stand in rooms, each a table by type name. */
export const families = {
  照明: lamps,
  窗帘: curtains,
};

type Families = typeof families;
export type KindName =
  keyof typeof gateways | keyof typeof intercoms | { [F in keyof Families]: keyof Families[F] }[keyof Families];

/** All kinds of device that the demo home can play, by type name. */
export const deviceKinds: Record<KindName, DeviceKind> = Object.assign(
  {},
  gateways,
  intercoms,
  ...Object.values(families),
);

/** The kind that a serial number tells; a device of another kind takes over whatever is written. */
export const kindOf = (sn: string | undefined): DeviceKind | undefined =>
  (deviceKinds as Record<string, DeviceKind>)[convertSnToType(sn)];
