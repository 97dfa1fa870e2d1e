import { DeviceType } from "#app/base/DeviceType";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";

interface SocketForm {
  /** Its load is switched by hand. An air conditioner's socket stays on: the remote that it carries does the rest. */
  isSwitched?: boolean;
  /** It can be asked for its readings, and be brought into another network. The others hang on a gateway. */
  isWifi?: boolean;
}

const FORMS: Record<string, SocketForm> = {
  [DeviceType.TYPE_SOCKET_WIFI_10A]: { isSwitched: true, isWifi: true },
  [DeviceType.TYPE_SOCKET_BLE_10A]: { isSwitched: true },
  [DeviceType.TYPE_SOCKET_WIFI_16A]: { isWifi: true },
  [DeviceType.TYPE_SOCKET_BLE_16A]: {},
};

export const socketTypes = Object.keys(FORMS);

/** What can be done with a socket, by its type name. */
export const socketProfile = (deviceType = ""): SocketForm => FORMS[deviceType] ?? {};

/** What a socket measured last. One behind a gateway keeps a list, a reading a minute, and has none until that comes. */
export function socketReading(record: DeviceRecord): Fields {
  const state = stateOf(record).function;
  return socketProfile(record.deviceType).isWifi ? state : (recordsIn(state["minuteFreezeData"]).at(-1) ?? {});
}

export const isSocketOn = (record: DeviceRecord): boolean => Boolean(stateOf(record).function["switch_ch1"]);
