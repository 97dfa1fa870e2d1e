import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import type { Fail, Ok } from "../rest/Fetch";
import { isRejection } from "../rest/failureText";

type Send<Body, Reply> = (body: Body, ok: Ok<Reply>, fail: Fail) => void;

/** What stands in the home under this key, serial number or number of a meter. */
function findDevice(id: Id | undefined): Fields | undefined {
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
 * For requests that add a device, or what `find` finds by its id. An answer that got lost is no failure: the home tells, at
 * the latest before it would be sent once more. Of some things the cloud makes a second one then.
 */
export const addOnce =
  <Body extends Fields, Reply>(
    send: Send<Body, Reply>,
    idOf: (body: Body) => Id | undefined,
    find: (id: Id | undefined) => Fields | undefined = findDevice,
    /** Makes what has come of an earlier try what is wanted now, where that may differ. */
    mend: (added: Fields, body: Body, done: () => void, fail: Fail) => void = (_added, _body, done) => done(),
  ): Send<Body, Reply> =>
  (body, ok, fail) => {
    const id = idOf(body);
    const isUnsure = unanswered.has(String(id));
    const before = find(id);
    const end = (reply: Reply) => {
      unanswered.delete(String(id));
      ok(reply);
    };
    if (isUnsure && before) return mend(before, body, () => end(before as Reply), fail);
    send(body, end, (failure) => {
      const added = !before && find(id);
      if (added) return end(added as Reply);
      if (!before && !isRejection(failure)) unanswered.add(String(id));
      fail(failure);
    });
  };
