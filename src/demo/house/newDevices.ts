import { deviceKinds, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import { typeCodes } from "../devices/typeCodes";
import { serialNumber } from "./newDevice";

/** Data that is printed on a device. */
export interface Label {
  sn: string;
  deviceKey: string;
  /** Number by which the cloud identifies a device behind a gateway. */
  aid?: string;
  /** Set if the device is added by its A/P code. Bluetooth sockets have a common password, which isn't printed. */
  password?: string;
}

/** Devices without a label: they are found in the home network, or have a code in their vendor's format. */
const UNLABELED = ["backgroundMusic", "KRVLeChange", "EscrowEzviz"] as const;

export type NewDeviceKind = Exclude<KindName, (typeof UNLABELED)[number]>;

const isBoxed = (kind: KindName): kind is NewDeviceKind => !(UNLABELED as readonly string[]).includes(kind);

function labelOf(kind: NewDeviceKind, index: number): Label {
  const deviceKey = (0x6a000001 + index).toString(16).toUpperCase();
  const { wifi, record } = deviceKinds[kind];
  const label = { sn: serialNumber(typeCodes.get(kind)!, deviceKey), deviceKey };
  if (wifi || kind in gateways || kind in intercoms) return label;
  const aid = String(600_001 + index);
  return record?.channel === "ble" ? { ...label, aid } : { ...label, aid, password: String(1234 + index * 37) };
}

/** New devices that users can add to a house, one of each kind. */
export const newDevices = Object.fromEntries(
  (Object.keys(deviceKinds) as KindName[]).filter(isBoxed).map((kind, index) => [kind, labelOf(kind, index)]),
) as Record<NewDeviceKind, Label>;

/** Text of the QR code on a device. */
export const codeOf = ({ sn, deviceKey, aid, password }: Label): string =>
  password ? `A${aid}P${password}` : `SN:${sn}DK:${deviceKey}`;
