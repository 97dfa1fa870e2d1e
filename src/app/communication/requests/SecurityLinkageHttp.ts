import type { DefenceRecord, ZoneState } from "#app/base/records";
import { ADD_DEFENCE, DELETE_DEFENCE, UPDATE_DEFENCE, UPDATE_DEFENCE_STATE } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";

/** Requests to add or update a security zone. Each must contain the complete record. */
export const AddSecurityLink = endpoint("PUT", ADD_DEFENCE);
export const UpdateSecurityLink = endpoint("PUT", UPDATE_DEFENCE);

export const DeleteSecurityLink = endpoint(
  "PUT",
  DELETE_DEFENCE,
  standardHeaders,
  (defenceId: DefenceRecord["defenceId"]) => ({
    body: { defenceId },
  }),
);

/** Arms or disarms zones. `type` is "1" to arm all zones, "2" to disarm all, `null` for a single zone. */
export const UpdateSecurityLinkState = endpoint(
  "PUT",
  UPDATE_DEFENCE_STATE,
  standardHeaders,
  (type: "1" | "2" | null, defenceList: ZoneState[]) => ({ body: { type, defenceList } }),
);
