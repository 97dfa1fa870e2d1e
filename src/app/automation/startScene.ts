import type { SceneRecord } from "#app/base/records";
import { StartScene } from "#app/communication/requests/SceneRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { zoneActionsIn } from "./steps";
import { orderZones } from "./zoneOrders";

/** Has the cloud run a scene or a linkage, in its turn with what else arms or disarms its zones. */
export function startScene(scene: SceneRecord, ok: Ok, fail: Fail): void {
  const { houseId, sceneId, actionList } = scene;
  orderZones(zoneActionsIn(actionList), (done, failed) => StartScene({ houseId, sceneId }, done, failed), ok, fail);
}
