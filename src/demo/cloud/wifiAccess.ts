import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";
import type { CloudCall } from "./CloudRequest";

/** Returns a device for a phone that may configure it: a Wi-Fi device includes its broker login. */
export function withBrokerLogin({ accounts, account, brokerURL }: CloudCall, device: Device): Fields {
  if (!account || !kindOf(device.record.sn)?.wifi) return device.toJSON();
  return { ...device.toJSON(), brokerInfo: JSON.stringify({ brokerURL, ...accounts.brokerLogin(account) }) };
}
