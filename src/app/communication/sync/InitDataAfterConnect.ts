import { flags } from "../../base/flags";
import type { HouseRecord } from "../../base/records";
import { DataClassification } from "../../model/modelLoading";
import { INIT_DATA, IP_CONFIG } from "../rest/AppUrl";
import { standard } from "../rest/endpoint";
import { type Fail, type Ok, Request } from "../rest/Fetch";
import { keepMessages } from "./messageSync";
import { readHouses } from "./readHouses";

/** Loads the whole home from the cloud into the model. */
export function InitDataAfterConnect(ok: Ok, fail: Fail): void {
  const kept = keepMessages();
  Request({
    method: "PUT",
    url: IP_CONFIG.IP + INIT_DATA,
    headers: { ...standard(), version: "IOS_1.2.23" },
    body: {},
    successCallBack(reply) {
      flags.__loginWay__ = "internet";
      DataClassification(readHouses(reply["houseList"]) as HouseRecord[]);
      kept.replay();
      ok(reply);
    },
    failCallBack(text) {
      kept.drop();
      fail(text);
    },
    lostCallBack: kept.drop,
  });
}
