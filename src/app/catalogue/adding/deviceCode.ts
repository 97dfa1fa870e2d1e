import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import { DeviceType } from "#app/base/DeviceType";
import { debug } from "#app/base/debug";

/** What the code on a device, or on its box, tells. */
export interface DeviceCodeInfo {
  sn?: string;
  deviceKey?: string;
  password?: string;
  mac?: string;
  /** Under this number the cloud knows a device behind a gateway. */
  aid?: string;
  /** A LeChange camera's model and safety code. */
  dt?: string;
  rc?: string;
  /** An EZVIZ camera's verification code and model. */
  code?: string;
  ct?: string;
  /** What kind of page adds it; absent when nobody knows. */
  type?: string;
}

type Field = Exclude<keyof DeviceCodeInfo, "type">;

/** A piece of the web address with which codes of EZVIZ cameras begin. No other code has a dot. */
export const EZVIZ_MARK = "iz.";

/** The forms of codes, the first to fit counts; each group in the text is the field at its place. */
const FORMS: [form: RegExp, ...fields: Field[]][] = [
  [/^SN:(\d+)DK:(\w+)PWD:(\d+)MAC:(\d+)$/, "sn", "deviceKey", "password", "mac"],
  [/^A(\d+)P(\d+)$/, "aid", "password"],
  [/^SN:(\w+)DK:(\w+)$/, "sn", "deviceKey"],
  [/^SN:(\d+)$/, "sn"],
  [/^SN:(\d+)DK:(\w+)MAC:(\w+)$/, "sn", "deviceKey", "mac"],
  [/^\{SN:(\w+),DT:([A-Za-z\d}-]+)$/, "sn", "dt"],
  [/^\{SN:(\w+),DT:([A-Za-z\d-]+),RC:([A-Za-z\d}-]+)$/, "sn", "dt", "rc"],
];

/** What all of these are added by: one page that binds them by serial number. */
const BOUND = [
  appDeviceSn.gatewayTypeCodeArray,
  appDeviceSn.touchcontrolGatewayTypeCodeArray,
  appDeviceSn.inDoorTypeCodeArray,
  appDeviceSn.inDoorDNAKETypeCodeArray,
  appDeviceSn.diraruGatewayTypeCodeArray,
  appDeviceSn.BlueToothSocketGatewayTypeCodeArray,
  appDeviceSn.multifunctionalGatewayTypeCodeArray,
  appDeviceSn.gatewayFourInchTypeCodeArray,
];

/** Kinds that join by Wi-Fi or Bluetooth go by their type name. */
const WIRELESS: [codes: ReadonlySet<string>, type: string][] = [
  [appDeviceSn.smokeAlarmTypeCodeArray, DeviceType.TYPE_SMOKE],
  [appDeviceSn.GasAlarmTypeCodeArray, DeviceType.TYPE_GAS],
  [appDeviceSn.WiFiSocket10ATypeCodeArray, DeviceType.TYPE_SOCKET_WIFI_10A],
  [appDeviceSn.WiFiSocket16ATypeCodeArray, DeviceType.TYPE_SOCKET_WIFI_16A],
  [appDeviceSn.BlueToothSocket10ATypeCodeArray, DeviceType.TYPE_SOCKET_BLE_10A],
  [appDeviceSn.BlueToothSocket16ATypeCodeArray, DeviceType.TYPE_SOCKET_BLE_16A],
  [appDeviceSn.WiFiWaterFloodingTypeCodeArray, DeviceType.TYPE_WATER],
  [appDeviceSn.WiFiSOSButtonTypeCodeArray, DeviceType.TYPE_SOS_WIFI_BUTTON],
  [appDeviceSn.infraredWifiArray, DeviceType.TYPE__INFRARED_TRANSPONDER_WIFI],
];

function fieldsOf(text: string): DeviceCodeInfo {
  for (const [place, [form, ...fields]] of FORMS.entries()) {
    const [, ...values] = form.exec(text) ?? [];
    if (values.length === 0) continue;
    // The text itself may hold a password.
    debug("device code, form", place + 1);
    const info: DeviceCodeInfo = Object.fromEntries(fields.map((field, at) => [field, values[at]]));
    // A camera's code stands in braces.
    const last = fields.at(-1)!;
    return text.startsWith("{") ? { ...info, [last]: info[last]!.replace("}", "") } : info;
  }
  if (!text.includes(EZVIZ_MARK)) return {};
  debug("device code of an EZVIZ camera");
  const [, sn, code, ct] = text.split("\r");
  return { ...(sn !== undefined && { sn }), ...(code !== undefined && { code }), ...(ct !== undefined && { ct }) };
}

function typeOf({ dt, ct, aid, password, sn }: DeviceCodeInfo): string | undefined {
  if (dt !== undefined) return "wifi";
  if (ct !== undefined) return "ezviz";
  if (aid !== undefined && password !== undefined) return "plc";
  const code = typeCodeOf(sn);
  if (BOUND.some((codes) => codes.has(code))) return "gatewayorindoor";
  return WIRELESS.find(([codes]) => codes.has(code))?.[1];
}

/** Reads a device's code. A text that is none gives an empty record. */
export function analysis(text: string): DeviceCodeInfo {
  const info = fieldsOf(text);
  const type = typeOf(info);
  return type === undefined ? info : { ...info, type };
}

/** Reads a code as a camera or a person gives it, line breaks and all. In those of EZVIZ cameras they part the fields. */
export const readCode = (text: string): DeviceCodeInfo =>
  analysis(text.includes(EZVIZ_MARK) ? text : text.replace(/\s/g, ""));
