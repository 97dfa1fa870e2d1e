import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import type { Fail, Ok } from "../rest/Fetch";
import { isRefusal } from "../rest/failureText";

type Send<Body, Reply> = (body: Body, ok: Ok<Reply>, fail: Fail) => void;

/** What stands in the home under this key, serial number or number of a meter. */
function find(id: Id | undefined): Fields | undefined {
  if (!id) return undefined;
  const { deviceMap, gatewayMap, intercomMap, meterMap } = AppData;
  const devices = [deviceMap, gatewayMap, intercomMap].flatMap((map) => [...map.values()]);
  return (
    devices.find(({ deviceKey, sn, aid }) => [deviceKey, sn, aid].some((own) => sameId(own, id))) ??
    [...meterMap.values()].find(({ meterNo }) => sameId(meterNo, id))
  );
}

/** What wasn't there yet when it was sent, and nobody has answered. */
const unanswered = new Set<string>();

/**
 * For requests that add a device. An answer that got lost is no failure: the home tells, at the latest when the device is
 * sent once more.
 */
export const addOnce =
  <Body extends Fields, Reply>(send: Send<Body, Reply>, idOf: (body: Body) => Id | undefined): Send<Body, Reply> =>
  (body, ok, fail) => {
    const id = idOf(body);
    const isNew = unanswered.has(String(id)) || !find(id);
    send(body, ok, (failure) => {
      const added = isNew && find(id);
      if (added) return ok(added as Reply);
      if (isNew && !isRefusal(failure)) unanswered.add(String(id));
      fail(failure);
    });
  };
