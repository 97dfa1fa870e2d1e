import { flags } from "#app/base/flags";
import type { Fields, HouseRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { DataClassification } from "#app/model/modelLoading";
import { session } from "#app/model/session";
import { appText } from "#app/translation/appText";
import { INIT_DATA, IP_CONFIG } from "../rest/AppUrl";
import { standardHeaders } from "../rest/endpoint";
import { type Fail, type Ok, Request } from "../rest/Fetch";
import { cachedSortOrder } from "./cachedHome";
import { bufferMessages } from "./messageSync";
import { readHouses } from "./readHouses";
import { requestSortOrder } from "./SortOrderSync";

let asked = 0;
/** The load whose home the model holds. */
let shown = 0;

/** The houses of a reply; an account may have none, but nothing else stands for that. */
function housesOf(list: unknown): HouseRecord[] | undefined {
  const houses = readHouses(list) as HouseRecord[];
  return Array.isArray(list) && (list.length === 0 || houses.length > 0) ? houses : undefined;
}

/** Loads the whole home from the cloud into the model. A load that a later one has overtaken changes nothing. */
export function InitDataAfterConnect(ok: Ok, fail: Fail): void {
  const kept = bufferMessages();
  const own = ++asked;
  const login = session.number;
  // The cloud keeps an order for each house: it can come along once the house is known.
  const order = AppData.houseId === undefined ? undefined : requestSortOrder(cachedSortOrder);
  const failed = (text: string) => {
    kept.drop();
    fail(text);
  };
  const moveIn = (houses: HouseRecord[], reply: Fields) => {
    if (session.number !== login) return kept.drop();
    if (own < shown) {
      kept.drop();
    } else {
      shown = own;
      flags.__loginWay__ = "internet";
      DataClassification(houses, order?.lay);
      kept.replay();
    }
    ok(reply);
  };
  Request({
    method: "PUT",
    url: IP_CONFIG.IP + INIT_DATA,
    headers: { ...standardHeaders(), version: "IOS_1.2.23" },
    body: {},
    successCallBack(reply) {
      const houses = housesOf(reply["houseList"]);
      if (!houses) return failed(appText("失败，请重试"));
      if (order) order.await(() => moveIn(houses, reply));
      else moveIn(houses, reply);
    },
    failCallBack: failed,
    lostCallBack: kept.drop,
  });
}
