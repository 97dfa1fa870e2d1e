import { CLEAR_MESSAGE_ALARM } from "../../communication/AppUrl";
import { endpoint, standard } from "../../communication/endpoint";

/** Releases one alarm, named by its message. */
export const ClearMeaasgeCenterAlarm = endpoint("PUT", CLEAR_MESSAGE_ALARM, standard, (id: string) => ({
  body: { id },
}));
