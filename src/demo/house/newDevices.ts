import { deviceKinds, type KindName } from "../devices/deviceKinds";
import { gateways, intercoms } from "../devices/gateways";
import { typeCodes } from "../devices/typeCodes";
import { serialNumber } from "./newDevice";

/** What is printed on a device. */
export interface Label {
  sn: string;
  deviceKey: string;
  /** Under this number the cloud knows one behind a gateway. */
  aid?: string;
  /** It is added by its A/P code. Bluetooth sockets, which all have the same password, don't tell it. */
  password?: string;
}

/** Found on the home's network, or with a code of their maker's own. */
const UNLABELLED = ["backgroundMusic", "KRVLeChange", "EscrowEzviz"] as const;

export type BoxedKind = Exclude<KindName, (typeof UNLABELLED)[number]>;

const isBoxed = (kind: KindName): kind is BoxedKind => !(UNLABELLED as readonly string[]).includes(kind);

function labelOf(kind: BoxedKind, place: number): Label {
  const deviceKey = (0x6a000001 + place).toString(16).toUpperCase();
  const { wifi, record } = deviceKinds[kind];
  const label = { sn: serialNumber(typeCodes.get(kind)!, deviceKey), deviceKey };
  if (wifi || kind in gateways || kind in intercoms) return label;
  const aid = String(600_001 + place);
  return record?.channel === "ble" ? { ...label, aid } : { ...label, aid, password: String(1234 + place * 37) };
}

/** Devices that still lie in their boxes, one of each kind, for whoever wants to add one to a house. */
export const newDevices = Object.fromEntries(
  (Object.keys(deviceKinds) as KindName[]).filter(isBoxed).map((kind, place) => [kind, labelOf(kind, place)]),
) as Record<BoxedKind, Label>;

/** What the QR code on a device says. */
export const codeOf = ({ sn, deviceKey, aid, password }: Label): string =>
  password ? `A${aid}P${password}` : `SN:${sn}DK:${deviceKey}`;
