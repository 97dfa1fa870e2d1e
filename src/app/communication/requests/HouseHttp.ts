import type { HouseRecord } from "#app/base/records";
import { UPDATE_HOUSE } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";

/** Name and place of a house; the change comes back as the event `houseInfoUpdate`. */
export const updateHouse = endpoint(
  "PUT",
  UPDATE_HOUSE,
  standardHeaders,
  ({ houseId, name, location }: Partial<HouseRecord>) => ({ body: { houseId, name, location } }),
);
