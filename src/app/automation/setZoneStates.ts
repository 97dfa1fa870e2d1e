import { emit } from "#app/base/events";
import { UpdateSecurityLinkState } from "#app/communication/requests/SecurityLinkageHttp";
import { setDefenceState } from "#app/communication/sync/notices/updateMaps";
import { session } from "#app/model/session";
import { resolveFailure } from "./resolveFailure";
import { queueZoneCommand } from "./zoneCommandQueue";
import { hasState } from "./zoneStates";

/** Has the cloud arm or disarm zones. They themselves turn when the home says that they have. */
export const setZoneStates: typeof UpdateSecurityLinkState = (type, zones, ok, fail) => {
  const send = (done: typeof ok, failed: typeof fail) => {
    const hadToChange = !zones.every(hasState);
    UpdateSecurityLinkState(type, zones, done, (failure) =>
      resolveFailure(failure, { zones, hadToChange }, done, failed),
    );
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
  queueZoneCommand(zones, send, turned, fail);
};
