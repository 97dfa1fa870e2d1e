import type { Fields, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { CONTROL_POWER_OFF } from "#app/catalogue/SocketRemoteData";
import type { Signal } from "../devices/appliances";
import type { Device } from "../devices/Device";

/** A key that a remote has learned. Keys of air conditioners and water heaters include a state. */
export interface LearnedKey {
  keyCode: string;
  acStatus?: Fields;
  signal: Signal;
}

const storageKey = (id: Id): string => `keys ${id}`;

export const learnedKeys = ({ memory }: Device, { vdeviceId }: VdeviceRecord): LearnedKey[] =>
  memory[storageKey(vdeviceId)] ?? [];

export function saveLearnedKeys({ memory }: Device, vdeviceId: Id, keys: LearnedKey[]): void {
  memory[storageKey(vdeviceId)] = keys;
}

/** All states with the power off are equal, because the other fields don't matter then. */
const asText = (status: Fields): string =>
  sameId(status["acPower"], CONTROL_POWER_OFF)
    ? "off"
    : JSON.stringify(
        Object.entries(status)
          .map(([field, value]) => [field, Number(value)])
          .toSorted(),
      );

/** Whether a learned key matches. Without `acStatus`, any state matches. */
export const matchesKey =
  ({ keyCode, acStatus }: Fields) =>
  (key: LearnedKey): boolean =>
    sameId(key.keyCode, keyCode) && (!acStatus || !key.acStatus || asText(key.acStatus) === asText(acStatus));
