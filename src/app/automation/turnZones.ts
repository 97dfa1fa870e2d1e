import { emit } from "#app/base/events";
import { UpdateSecurityLinkState } from "#app/communication/requests/SecurityLinkageHttp";
import { setDefenceState } from "#app/communication/sync/notices/records";
import { session } from "#app/model/session";
import { orderZones } from "./zoneOrders";

/** Has the cloud arm or disarm zones. They themselves turn when the home says that they have. */
export const turnZones: typeof UpdateSecurityLinkState = (type, zones, ok, fail) =>
  orderZones(zones, (answered) =>
    UpdateSecurityLinkState(
      type,
      zones,
      (reply) => {
        answered();
        // Out of touch with the home no notice comes, and the next tap has to turn the zone back.
        if (session.outdated) {
          for (const { defenceId, defenceState } of zones) setDefenceState(defenceId, defenceState);
          session.knownZones = [...session.knownZones, ...zones.map(({ defenceId }) => String(defenceId))];
          emit("defence");
        }
        ok(reply);
      },
      (failure) => {
        answered();
        fail(failure);
      },
    ),
  );
