import type { HouseRecord } from "#app/base/records";
import { UPDATE_HOUSE } from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";

/** Changes the name and city of a house. The change arrives as the event `houseInfoUpdate`. */
export const updateHouse = endpoint(
  "PUT",
  UPDATE_HOUSE,
  standardHeaders,
  ({ houseId, name, location }: Partial<HouseRecord>) => ({ body: { houseId, name, location } }),
);
