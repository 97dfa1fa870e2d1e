import { DeviceType } from "../../app/base/DeviceType";
import { EZVIZ_MARK } from "../../app/catalogue/deviceCode";

interface CameraLabel {
  /** What its code says. */
  text: string;
  /** Its verification code. */
  code?: string;
  /** It has been told its network. */
  isOnline?: boolean;
  /** The phone number of somebody else who has it. */
  owner?: string;
}

const { TYPE_LECHANGE, TYPE_EZVIZ } = DeviceType;

const ezviz = (serial: string, code: string, model: string, more = {}): [string, CameraLabel] => [
  TYPE_EZVIZ + serial,
  { text: [`http://qr.${EZVIZ_MARK}example`, serial, code, model].join("\r"), code, ...more },
];

/** New cameras by their keys: what their makers have printed on them, and how they are. */
export const cameraLabels = new Map<string, CameraLabel>([
  [`${TYPE_LECHANGE}6A0C7E1F00A1B2C`, { text: "{SN:6A0C7E1F00A1B2C,DT:TP7}" }],
  ezviz("C60000001", "QWERTY", "CS-C6HN-1C2WFR"),
  ezviz("C60000002", "ASDFGH", "CS-C5S-H265", { isOnline: true }),
  ezviz("C60000003", "ZXCVBN", "CS-CTQ5X-3C2WFR", { isOnline: true, owner: "13900004321" }),
]);
