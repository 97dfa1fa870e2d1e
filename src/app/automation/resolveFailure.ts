import type { ZoneState } from "#app/base/records";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { session } from "#app/model/session";
import { isDeleted, isInRequestedState } from "./zoneStates";

interface ZoneRequest {
  /** The states that the request sets. */
  zones: readonly ZoneState[];
  /** Whether a zone had another state before. Only then do later notices prove that the request was executed. */
  hadToChange: boolean;
}

/**
 * Calls `ok` or `fail` after a request that arms or disarms zones has failed. If only the reply was lost, the states of
 * the zones decide: a user who reads that arming failed, and stays, would set off the alarm.
 */
export function resolveFailure(failure: string, { zones, hadToChange }: ZoneRequest, ok: Ok, fail: Fail): void {
  const isDone = () =>
    zones.some(isInRequestedState) && zones.every((zone) => isInRequestedState(zone) || isDeleted(zone));
  const isNoticed = () => hadToChange && !session.outdated && isDone();
  const finish = (isExecuted: boolean) => (isExecuted ? ok({}) : fail(failure));
  if (isRejection(failure)) fail(failure);
  else if (isNoticed()) ok({});
  else {
    InitDataAfterConnect(
      () => finish(isDone()),
      () => finish(isNoticed()),
    );
  }
}
