import { DeviceType } from "#app/base/DeviceType";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields } from "#app/base/records";
import { stateOf } from "#app/model/stateInfo";

interface SocketProfile {
  /**
   * Its control view has an on/off switch. Sockets for air conditioners stay on: the user controls the appliance by its
   * remote.
   */
  isSwitched?: boolean;
  /**
   * The socket is connected by Wi-Fi: the app can request its readings and change its network. The others are connected
   * to a gateway.
   */
  isWifi?: boolean;
}

const PROFILES: Record<string, SocketProfile> = {
  [DeviceType.TYPE_SOCKET_WIFI_10A]: { isSwitched: true, isWifi: true },
  [DeviceType.TYPE_SOCKET_BLE_10A]: { isSwitched: true },
  [DeviceType.TYPE_SOCKET_WIFI_16A]: { isWifi: true },
  [DeviceType.TYPE_SOCKET_BLE_16A]: {},
};

export const socketTypes = Object.keys(PROFILES);

/** Returns the features of a socket by its type name. */
export const socketProfile = (deviceType = ""): SocketProfile => PROFILES[deviceType] ?? {};

/**
 * Returns the last reading of a socket. Sockets behind a gateway have a list with a reading per minute, which is
 * missing at first.
 */
export function socketReading(record: DeviceRecord): Fields {
  const state = stateOf(record).function;
  return socketProfile(record.deviceType).isWifi ? state : (recordsIn(state["minuteFreezeData"]).at(-1) ?? {});
}

export const isSocketOn = (record: DeviceRecord): boolean => Boolean(stateOf(record).function["switch_ch1"]);
