import { convertSnToType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import { alarms } from "./alarms";
import { climate } from "./climate";
import { curtains } from "./curtains";
import type { DeviceKind } from "./DeviceKind";
import { energy } from "./energy";
import { gateways, intercoms } from "./gateways";
import { lamps } from "./lamps";
import { media } from "./media";
import { panels } from "./panels";
import { sensors } from "./sensors";

/** Families of devices in rooms, each a table by type name. */
export const deviceFamilies = {
  照明: lamps,
  窗帘: curtains,
  空调暖通: climate,
  传感器: sensors,
  安防: alarms,
  能源: energy,
  红外影音: media,
  面板: panels,
};

type Families = typeof deviceFamilies;
export type KindName =
  keyof typeof gateways | keyof typeof intercoms | { [F in keyof Families]: keyof Families[F] }[keyof Families];

/** All kinds of device that the demo home can simulate, by type name. */
export const deviceKinds: Record<KindName, DeviceKind> = Object.assign(
  {},
  gateways,
  intercoms,
  ...Object.values(deviceFamilies),
);

/** Returns the kind for a serial number. A device without a kind stores whatever is written to it. */
export const kindOf = (sn: string | undefined): DeviceKind | undefined =>
  (deviceKinds as Record<string, DeviceKind>)[convertSnToType(sn)];

/** Returns the command that switches a device or one of its channels, if its kind can be switched. */
export const onOffCommand = (sn: string | undefined, isOn: boolean, channel: Fields = {}): Fields | undefined =>
  kindOf(sn)?.onOffCommand?.(isOn, Number(channel["channel"] ?? 1), channel["outdoorAddr"], channel["track"]);
