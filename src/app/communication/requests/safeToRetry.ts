import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import type { Fail, Ok } from "../rest/Fetch";
import { isRejection } from "../rest/failureText";

type Send<Body, Reply> = (body: Body, ok: Ok<Reply>, fail: Fail) => void;

/** Finds a device or meter of the home by its key, serial number or meter number. */
function findDevice(id: Id | undefined): Fields | undefined {
  if (!id) return undefined;
  const { deviceMap, gatewayMap, intercomMap, meterMap } = AppData;
  const devices = [deviceMap, gatewayMap, intercomMap].flatMap((map) => [...map.values()]);
  return (
    devices.find(({ deviceKey, sn, aid }) => [deviceKey, sn, aid].some((own) => sameId(own, id))) ??
    [...meterMap.values()].find(({ meterNo }) => sameId(meterNo, id))
  );
}

/** Ids of items that weren't in the home yet when their request was sent, and for which the reply was lost. */
const lostReplies = new Set<string>();

/**
 * Makes an add request safe to retry. If the reply was lost, the model shows whether the item was added; sending the
 * request again could create a duplicate. `find` returns an item of the model by its id. Default: devices and meters.
 */
export const safeToRetry =
  <Body extends Fields, Reply>(
    send: Send<Body, Reply>,
    idOf: (body: Body) => Id | undefined,
    find: (id: Id | undefined) => Fields | undefined = findDevice,
    /** Updates an item that an earlier attempt has added, if its values may differ from `body`. Default: no update. */
    update: (added: Fields, body: Body, done: () => void, fail: Fail) => void = (_added, _body, done) => done(),
  ): Send<Body, Reply> =>
  (body, ok, fail) => {
    const id = idOf(body);
    const wasReplyLost = lostReplies.has(String(id));
    const existing = find(id);
    const succeed = (reply: Reply) => {
      lostReplies.delete(String(id));
      ok(reply);
    };
    if (wasReplyLost && existing) return update(existing, body, () => succeed(existing as Reply), fail);
    send(body, succeed, (failure) => {
      const added = !existing && find(id);
      if (added) return succeed(added as Reply);
      if (!existing && !isRejection(failure)) lostReplies.add(String(id));
      fail(failure);
    });
  };
