import type { Fields, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { CONTROL_POWER_OFF } from "#app/catalogue/SocketRemoteData";
import type { Signal } from "../devices/appliances";
import type { Device } from "../devices/Device";

/** A key that was taught; for air conditioners and water heaters a state belongs to it. */
export interface LearnedKey {
  keyCode: string;
  acStatus?: Fields;
  signal: Signal;
}

const place = (id: Id): string => `keys ${id}`;

export const learnedKeys = ({ memory }: Device, { vdeviceId }: VdeviceRecord): LearnedKey[] =>
  memory[place(vdeviceId)] ?? [];

export function keepKeys({ memory }: Device, vdeviceId: Id, keys: LearnedKey[]): void {
  memory[place(vdeviceId)] = keys;
}

/** Off is one state, whatever the appliance did before. */
const asText = (status: Fields): string =>
  sameId(status["acPower"], CONTROL_POWER_OFF)
    ? "off"
    : JSON.stringify(
        Object.entries(status)
          .map(([field, value]) => [field, Number(value)])
          .toSorted(),
      );

/** Is it this key? Who names no state means any. */
export const isKey =
  ({ keyCode, acStatus }: Fields) =>
  (key: LearnedKey): boolean =>
    sameId(key.keyCode, keyCode) && (!acStatus || !key.acStatus || asText(key.acStatus) === asText(acStatus));
