import type { Fields } from "#app/base/records";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";
import type { CloudCall } from "./CloudRequest";

/** A device as the phones get it that may set it up: one in the home's Wi-Fi comes with its access to the broker. */
export function withAccess({ accounts, account, brokerURL }: CloudCall, device: Device): Fields {
  if (!account || !kindOf(device.record.sn)?.wifi) return device.toJSON();
  return { ...device.toJSON(), brokerInfo: JSON.stringify({ brokerURL, ...accounts.brokerLogin(account) }) };
}
