import type { Fields, Id } from "../../base/records";
import { toastShow } from "../../base/toast";
import { DEVICE_LEARN_CONTROL, DEVICE_MATCH_CONTROL } from "../rest/AppUrl";
import { endpoint, loginOnly } from "../rest/endpoint";
import type { Fail, Ok } from "../rest/Fetch";

/** One key of a remote that the cloud holds; `deviceKey` is the device that sends it. */
export interface KeyPress {
  deviceKey: string;
  id: Id;
  idType: 2;
  keyCode: number;
  /** The state that an air conditioner or water heater is to take. */
  acStatus?: Fields;
  /** 1 when the swing changes. */
  changeWindDir?: 0 | 1;
}

/** These requests tell the user themselves why they failed. */
const withToast =
  <T>(send: (given: T, ok: Ok, fail: Fail) => void) =>
  (given: T, ok: Ok, fail: () => void): void =>
    send(given, ok, (text) => {
      toastShow(text);
      fail();
    });

/** Sends a key of the code set that a remote is matched to. */
export const deviceMatchControl = withToast(
  endpoint("POST", DEVICE_MATCH_CONTROL, loginOnly, (body: KeyPress) => ({ id: body.id, body })),
);

/** Sends a learned key; `code` of the reply is "0", or "1" when the remote hasn't learned it. */
export const deviceLearnControl = withToast(
  endpoint("POST", DEVICE_LEARN_CONTROL, loginOnly, (body: KeyPress) => ({ body })),
);

/** Lists the remotes that a socket carries. */
export const getSocketDeviceInfo = withToast(
  endpoint("GET", DEVICE_MATCH_CONTROL, loginOnly, (deviceKey: string) => ({ headers: { deviceKey }, list: true })),
);
