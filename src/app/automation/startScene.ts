import type { SceneRecord } from "#app/base/records";
import { StartScene } from "#app/communication/requests/SceneRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { orderZones, zonesOf } from "./zoneOrders";

/** Has the cloud run a scene or a linkage, in its turn with what else arms or disarms its zones. */
export function startScene(scene: SceneRecord, ok: Ok, fail: Fail): void {
  const { houseId, sceneId } = scene;
  orderZones(zonesOf(scene), (done, failed) => StartScene({ houseId, sceneId }, done, failed), ok, fail);
}
