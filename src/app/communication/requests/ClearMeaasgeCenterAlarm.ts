import { CLEAR_MESSAGE_ALARM } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";

/** Releases an alarm. `id` is that of its message. */
export const ClearMeaasgeCenterAlarm = endpoint("PUT", CLEAR_MESSAGE_ALARM, standardHeaders, (id: string) => ({
  body: { id },
}));
