import { EZVIZ_MARK } from "#app/base/cameraModels";
import { convertSnToType } from "#app/base/DeviceType";
import { debug } from "#app/base/debug";
import { convertTypeToObj } from "../attachDevice";
import { isWireless } from "./ScanningDeviceCatalogue";

/** Content of the code on a device or on its box. */
export interface DeviceCodeInfo {
  sn?: string;
  deviceKey?: string;
  password?: string;
  mac?: string;
  /** The cloud's id for a device behind a gateway. */
  aid?: string;
  /** A LeChange camera's model and safety code. */
  dt?: string;
  rc?: string;
  /** An EZVIZ camera's verification code and model. */
  code?: string;
  ct?: string;
  /** Selects the page that adds the device: for Wi-Fi and Bluetooth devices their type name. `undefined` if unknown. */
  type?: string;
}

type Field = Exclude<keyof DeviceCodeInfo, "type">;

/** Formats of codes. The first match is used, and its groups are the listed fields. */
const FORMATS: [pattern: RegExp, ...fields: Field[]][] = [
  [/^SN:(\d+)DK:(\w+)PWD:(\d+)MAC:(\d+)$/, "sn", "deviceKey", "password", "mac"],
  [/^A(\d+)P(\d+)$/, "aid", "password"],
  [/^SN:(\w+)DK:(\w+)$/, "sn", "deviceKey"],
  [/^SN:(\d+)$/, "sn"],
  [/^SN:(\d+)DK:(\w+)MAC:(\w+)$/, "sn", "deviceKey", "mac"],
  [/^\{SN:(\w+),DT:([A-Za-z\d}-]+)$/, "sn", "dt"],
  [/^\{SN:(\w+),DT:([A-Za-z\d-]+),RC:([A-Za-z\d}-]+)$/, "sn", "dt", "rc"],
];

function fieldsOf(text: string): DeviceCodeInfo {
  for (const [index, [format, ...fields]] of FORMATS.entries()) {
    const [, ...values] = format.exec(text) ?? [];
    if (values.length === 0) continue;
    // Don't log the text: it may contain a password.
    debug("device code, form", index + 1);
    const info: DeviceCodeInfo = Object.fromEntries(fields.map((field, at) => [field, values[at]]));
    // A camera's code is in braces.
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
  const type = convertSnToType(sn);
  if (convertTypeToObj(type)?.boundAs) return "gatewayorindoor";
  return isWireless(type) ? type : undefined;
}

/** Parses a device's code. Returns an empty object if the text isn't one. */
export function analysis(text: string): DeviceCodeInfo {
  const info = fieldsOf(text);
  const type = typeOf(info);
  return type === undefined ? info : { ...info, type };
}

/**
 * Parses a scanned or typed code. Removes white space, except from codes of EZVIZ cameras, whose fields are separated
 * by line breaks.
 */
export const readCode = (text: string): DeviceCodeInfo =>
  analysis(text.includes(EZVIZ_MARK) ? text : text.replace(/\s/g, ""));
