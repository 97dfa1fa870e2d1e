import { emit } from "#app/base/events";
import { UpdateSecurityLinkState } from "#app/communication/requests/SecurityLinkageHttp";
import { setDefenceState } from "#app/communication/sync/notices/updateMaps";
import { session } from "#app/model/session";
import { resolveFailure } from "./resolveFailure";
import { queueZoneCommand } from "./zoneCommandQueue";
import { isInRequestedState } from "./zoneStates";

/** Makes the cloud arm or disarm zones. Their records change when the notice about it arrives. */
export const requestZoneStates: typeof UpdateSecurityLinkState = (type, zones, ok, fail) => {
  const send = (done: typeof ok, failed: typeof fail) => {
    const hadToChange = !zones.every(isInRequestedState);
    UpdateSecurityLinkState(type, zones, done, (failure) =>
      resolveFailure(failure, { zones, hadToChange }, done, failed),
    );
  };
  const onSuccess: typeof ok = (reply) => {
    // While the home data is stale, the notice may be lost. Update the zones here, so that the next tap switches them
    // back.
    if (session.outdated) {
      for (const { defenceId, defenceState } of zones) setDefenceState(defenceId, defenceState);
      session.knownZones = [...session.knownZones, ...zones.map(({ defenceId }) => String(defenceId))];
      emit("defence");
    }
    ok(reply);
  };
  queueZoneCommand(zones, send, onSuccess, fail);
};
