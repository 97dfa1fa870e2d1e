import { emit } from "#app/base/events";
import type { ZoneState } from "#app/base/records";
import { UpdateSecurityLinkState } from "#app/communication/requests/SecurityLinkageHttp";
import { isRefusal } from "#app/communication/rest/failureText";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { setDefenceState } from "#app/communication/sync/notices/records";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { orderZones } from "./zoneOrders";

const haveTurned = (zones: readonly ZoneState[]): boolean =>
  zones.every(({ defenceId, defenceState }) => AppData.defenceMap.get(String(defenceId))?.state === defenceState);

/** Has the cloud arm or disarm zones. They themselves turn when the home says that they have. */
export const turnZones: typeof UpdateSecurityLinkState = (type, zones, ok, fail) => {
  const send = (done: typeof ok, failed: typeof fail) => {
    // Zones that seemed so before tell nothing of what became of this: an arming may be on its way.
    const seemedSo = haveTurned(zones);
    UpdateSecurityLinkState(type, zones, done, (failure) => {
      if (isRefusal(failure)) return failed(failure);
      // Only the answer may have got lost: who hears that it failed must not live in an armed home.
      if (!session.outdated && !seemedSo && haveTurned(zones)) return done({});
      const judge = () => (haveTurned(zones) ? done({}) : failed(failure));
      InitDataAfterConnect(judge, () => failed(failure));
    });
  };
  const turned: typeof ok = (reply) => {
    // Out of touch with the home no notice comes, and the next tap has to turn the zone back.
    if (session.outdated) {
      for (const { defenceId, defenceState } of zones) setDefenceState(defenceId, defenceState);
      session.knownZones = [...session.knownZones, ...zones.map(({ defenceId }) => String(defenceId))];
      emit("defence");
    }
    ok(reply);
  };
  orderZones(zones, send, turned, fail);
};
