import { COMMON_USER_BUND, COMMON_USER_CHECK, GET_DEVICE_BIND_STATUS } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";
import { recordWith, unparsed } from "../rest/replyParsers";

/** Sends a code to a phone number or an e-mail address. */
export const COMMON_SEND_CHECK = endpoint("POST", COMMON_USER_CHECK, standardHeaders, (bindWay: string) => ({
  body: { bindWay },
}));

/** Binds the phone number or e-mail address to the account, with the code that was sent there. */
export const COMMON_SEND_BUND = endpoint(
  "POST",
  COMMON_USER_BUND,
  standardHeaders,
  (bindWay: string, code: string) => ({
    body: { bindWay, code },
  }),
);

/** Returns the account to which a device is bound. */
export const getDeviceBindStatus = endpoint(
  "POST",
  GET_DEVICE_BIND_STATUS,
  standardHeaders,
  (deviceKey: string) => ({ body: { deviceKey } }),
  recordWith({ result: unparsed, wechat: unparsed, username: unparsed }),
);
