import { EZVIZ_MARK } from "#app/base/cameraModels";
import { DeviceType } from "#app/base/DeviceType";

interface CameraLabel {
  kind: "KRVLeChange" | "EscrowEzviz";
  name: string;
  /** Text of the QR code on the camera. */
  text: string;
  /** Its verification code. */
  code?: string;
  /** Whether the camera is connected to the home's Wi-Fi. */
  isOnline?: boolean;
  /** Phone number of another user who has the camera. */
  owner?: string;
}

const { TYPE_LECHANGE, TYPE_EZVIZ } = DeviceType;

const ezviz = (name: string, serial: string, code: string, model: string, more = {}): [string, CameraLabel] => [
  TYPE_EZVIZ + serial,
  {
    ...{ kind: "EscrowEzviz", name, code, ...more },
    text: [`http://qr.${EZVIZ_MARK}example`, serial, code, model].join("\r"),
  },
];

/** New cameras by key: their printed labels and their state. */
export const newCameraLabels = new Map<string, CameraLabel>([
  [
    `${TYPE_LECHANGE}6A0C7E1F00A1B2C`,
    { kind: "KRVLeChange", name: "球型摄像头 TP7", text: "{SN:6A0C7E1F00A1B2C,DT:TP7}" },
  ],
  ezviz("C6HN互联网摄像机 未联网", "C60000001", "QWERTY", "CS-C6HN-1C2WFR"),
  ezviz("C5S互联网摄像机 已联网", "C60000002", "ASDFGH", "CS-C5S-H265", { isOnline: true }),
  ezviz("CTQ5X互联网摄像机 已绑定", "C60000003", "ZXCVBN", "CS-CTQ5X-3C2WFR", {
    ...{ isOnline: true, owner: "13900004321" },
  }),
]);
