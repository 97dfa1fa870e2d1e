import type { SceneRecord } from "#app/base/records";
import { StartScene } from "#app/communication/requests/SceneRequests";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { orderZones, zonesOf } from "./zoneOrders";

/** Has the cloud run a scene or a linkage, in its turn with what else arms or disarms its zones. */
export const startScene = (scene: SceneRecord, ok: Ok, fail: Fail): void =>
  orderZones(zonesOf(scene), (answered) =>
    StartScene(
      { houseId: scene.houseId, sceneId: scene.sceneId },
      (reply) => {
        answered();
        ok(reply);
      },
      (failure) => {
        answered();
        fail(failure);
      },
    ),
  );
