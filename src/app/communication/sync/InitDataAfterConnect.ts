import { flags } from "#app/base/flags";
import type { Fields, HouseRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { DataClassification } from "#app/model/modelLoading";
import { bindToLogin } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { INIT_DATA, IP_CONFIG } from "../rest/AppUrl";
import { standardHeaders } from "../rest/endpoint";
import { type Fail, type Ok, Request } from "../rest/Fetch";
import { cachedSortOrder } from "./cachedHome";
import { bufferMessages } from "./messageSync";
import { readHouses } from "./readHouses";
import { requestSortOrder } from "./SortOrderSync";

let latestLoad = 0;
/** The number of the load whose data is in the model. */
let loadInModel = 0;

/** Returns the houses of a reply, `undefined` if it is invalid. An account without a house has an empty list. */
function housesOf(list: unknown): HouseRecord[] | undefined {
  const houses = readHouses(list) as HouseRecord[];
  return Array.isArray(list) && (list.length === 0 || houses.length > 0) ? houses : undefined;
}

/** Loads the home from the cloud into the model. If a later load has finished first, the reply is stale and ignored. */
export function InitDataAfterConnect(ok: Ok, fail: Fail): void {
  const buffer = bufferMessages();
  const load = ++latestLoad;
  // Each house has its own sort order, so it can be requested at the same time only if the house is known.
  const order = AppData.houseId === undefined ? undefined : requestSortOrder(cachedSortOrder);
  const failed = (text: string) => {
    buffer.drop();
    fail(text);
  };
  const fillModel = bindToLogin((houses: HouseRecord[], reply: Fields) => {
    if (load < loadInModel) {
      buffer.drop();
    } else {
      loadInModel = load;
      flags.__loginWay__ = "internet";
      DataClassification(houses, order?.apply);
      buffer.replay();
    }
    ok(reply);
  }, buffer.drop);
  Request({
    method: "PUT",
    url: IP_CONFIG.IP + INIT_DATA,
    headers: { ...standardHeaders(), version: "IOS_1.2.23" },
    body: {},
    successCallBack(reply) {
      const houses = housesOf(reply["houseList"]);
      if (!houses) return failed(appText("失败，请重试"));
      if (order) order.whenReady(() => fillModel(houses, reply));
      else fillModel(houses, reply);
    },
    failCallBack: failed,
    lostCallBack: buffer.drop,
  });
}
