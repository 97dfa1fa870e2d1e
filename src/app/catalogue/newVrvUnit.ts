import { appDeviceSn, typeCodeOf } from "#app/base/appDeviceSn";
import type { DialogField, DialogForm } from "#app/base/dialogForm";
import { integerParser } from "#app/base/integerParser";
import type { DeviceRecord, Fields } from "#app/base/records";
import { VdeviceType } from "#app/base/VdeviceType";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { vrvSettings } from "./vrvSettings";

type Range = readonly [lowest: number, highest: number];

interface Addresses {
  indoor: Range;
  /** If omitted, there is only one outdoor unit (Haier), and the dialog doesn't ask for it. */
  outdoor?: Range;
  /** Maximum number of digits. */
  length: number;
}

/** Returns the valid addresses of a master's indoor and outdoor units. */
function addressesOf(master: DeviceRecord): Addresses {
  const code = typeCodeOf(master.sn);
  if (appDeviceSn.Haier_VRVAirArray.has(code)) return { indoor: [0, 31], length: 2 };
  if (appDeviceSn.Hisense_VRVAirArray.has(code)) return { indoor: [0, 31], outdoor: [0, 15], length: 2 };
  const { configuration } = stateOf(master);
  const range = (of: string): Range => [configuration[`min_${of}_addr`], configuration[`max_${of}_addr`]];
  return { indoor: range("aircon"), outdoor: range("outdoor_aircon"), length: 3 };
}

/** Returns whether the address settings of a master are complete. */
export function isSetUp(master: DeviceRecord): boolean {
  const { configuration } = stateOf(master);
  return Boolean(vrvSettings(master)?.fields.every(({ key }) => (configuration[key] ?? undefined) !== undefined));
}

/** Returns the maximum number of indoor units, `undefined` if the master has no address settings yet. */
export function maxUnits(master: DeviceRecord): number | undefined {
  const limit = master.attachInfo?.maxVirtualNumber;
  if (limit) return limit;
  const { indoor, outdoor = [0, 0] } = addressesOf(master);
  if ([...indoor, ...outdoor].some((end) => (end ?? undefined) === undefined)) return undefined;
  return [indoor, outdoor].reduce((count, [lowest, highest]) => count * (highest - lowest + 1), 1);
}

const address = (key: string, label: string, about: string, [lowest, highest]: Range, length: number): DialogField => {
  const range = about + lowest + appText("到") + highest;
  return { key, label, placeholder: range, read: integerParser(lowest, highest), error: range, maxLength: length };
};

const alias: DialogField = {
  key: "alias",
  label: appText("名   称: "),
  placeholder: appText("请输入名称"),
  read: String,
  error: appText("名称不能为空"),
  maxLength: 28,
  keyboard: "default",
};

/** Returns the dialog for a new indoor unit. */
export function newUnitForm(master: DeviceRecord): DialogForm {
  const { indoor, outdoor, length } = addressesOf(master);
  const title = appText("请输入内机号和名称");
  const channel = address("channel", appText("内机号:"), appText("内机号为"), indoor, length);
  if (!outdoor) {
    const forbidden = { pattern: /\D/, error: appText("内机号只能是数字") };
    return { title, fields: [channel, alias], forbidden, untouchedError: title };
  }
  return {
    title,
    fields: [channel, address("outdoorAddr", appText("外机号:"), appText("外机号为"), outdoor, length), alias],
    forbidden: { pattern: /\D/, error: appText("内机外机号只能是数字") },
    untouchedError: appText("请输入内机号、外机号和名称"),
  };
}

/** Returns the request body for a new indoor unit, `undefined` if the master already has one with this address. */
export function newUnitBody(master: DeviceRecord, { alias, channel, outdoorAddr }: Fields): Fields | undefined {
  const { deviceKey: masterDeviceKey, roomId, vdeviceList = [] } = master;
  const type = VdeviceType.V_TYPE_VRVAIR;
  const same = vdeviceList.filter((unit) => Number(unit.channel) === channel);
  const common = { masterDeviceKey, alias, roomId, commonFlag: 1 };
  if (outdoorAddr === undefined) {
    return same.length ? undefined : { ...common, type, channel: String(channel), outdoorAddr: 0 };
  }
  if (same.some((unit) => Number(unit.outdoorAddr) === outdoorAddr)) return undefined;
  return { ...common, type: Number(type), channel, outdoorAddr };
}
