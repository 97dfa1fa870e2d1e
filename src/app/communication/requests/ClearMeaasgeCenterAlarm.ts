import { CLEAR_MESSAGE_ALARM } from "../rest/AppUrl";
import { endpoint, standard } from "../rest/endpoint";

/** Releases one alarm, named by its message. */
export const ClearMeaasgeCenterAlarm = endpoint("PUT", CLEAR_MESSAGE_ALARM, standard, (id: string) => ({
  body: { id },
}));
