import type { Fields, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { VdeviceType } from "#app/base/VdeviceType";
import { applianceKinds, type Signal } from "../devices/appliances";
import type { Device } from "../devices/Device";

/** A key that was taught; for air conditioners and water heaters a state belongs to it. */
interface LearnedKey {
  keyCode: string;
  acStatus?: Fields;
  signal: Signal;
}

/** Whose remote each kind was taught from. */
const taughtFrom: Record<string, string> = {
  [VdeviceType.V_TYPE_HEATER_INFRARED]: "热水器",
  [VdeviceType.V_TYPE_AIR_INFRARED]: "空调",
  [VdeviceType.V_TYPE_TV_INFRARED]: "电视",
  [VdeviceType.V_TYPE_TVBOX_INFRARED]: "机顶盒",
  [VdeviceType.V_TYPE_FAN_INFRARED]: "风扇",
  [VdeviceType.V_TYPE_CUSTOM_INFRARED]: "空调",
};

/** What a remote has learned that somebody has had for a while: to switch on, and no more. */
export function firstKey({ type }: VdeviceRecord): LearnedKey {
  const { set, start } = applianceKinds[taughtFrom[String(type)] ?? "电视"];
  const status = "acTemp" in start && { ...start, acPower: 0 };
  const hasState = status && !sameId(type, VdeviceType.V_TYPE_CUSTOM_INFRARED);
  return { keyCode: "0", ...(hasState && { acStatus: status }), signal: { set, key: 0, ...(status && { status }) } };
}

const place = (id: Id): string => `keys ${id}`;

export const learnedKeys = ({ memory }: Device, { vdeviceId }: VdeviceRecord): LearnedKey[] =>
  memory[place(vdeviceId)] ?? [];

export function keepKeys({ memory }: Device, vdeviceId: Id, keys: LearnedKey[]): void {
  memory[place(vdeviceId)] = keys;
}

const asText = (status: Fields): string =>
  JSON.stringify(
    Object.entries(status)
      .map(([field, value]) => [field, Number(value)])
      .toSorted(),
  );

/** Is it this key? Who names no state means any. */
export const isKey =
  ({ keyCode, acStatus }: Fields) =>
  (key: LearnedKey): boolean =>
    sameId(key.keyCode, keyCode) && (!acStatus || !key.acStatus || asText(key.acStatus) === asText(acStatus));
