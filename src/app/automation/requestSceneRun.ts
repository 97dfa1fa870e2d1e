import type { SceneRecord } from "#app/base/records";
import { StartScene } from "#app/communication/requests/SceneRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { areZonesKnown } from "#app/model/zones";
import { resolveFailure } from "./resolveFailure";
import { zoneActionsOf } from "./steps";
import { queueZoneCommand } from "./zoneCommandQueue";
import { isDeleted, isInRequestedState } from "./zoneStates";

/** Makes the cloud run a scene or linkage. The request is queued with others that arm or disarm the same zones. */
export function requestSceneRun(scene: SceneRecord, ok: Ok, fail: Fail): void {
  const { houseId, sceneId } = scene;
  const zones = zoneActionsOf(scene);
  const send = (done: Ok, failed: Fail) => {
    const hadToChange = areZonesKnown() && zones.some((zone) => !isInRequestedState(zone) && !isDeleted(zone));
    StartScene({ houseId, sceneId }, done, (failure) => {
      // Zones that had their states before don't show whether the scene was executed.
      if (hadToChange) resolveFailure(failure, { zones, hadToChange }, done, failed);
      else failed(failure);
    });
  };
  queueZoneCommand(zones, send, ok, fail);
}
