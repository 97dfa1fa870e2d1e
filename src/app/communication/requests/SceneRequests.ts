import type { SceneRecord } from "../../base/records";
import { START_SCENE } from "../rest/AppUrl";
import { endpoint, standard } from "../rest/endpoint";

/** Has the cloud run a scene. */
export const StartScene = endpoint(
  "PUT",
  START_SCENE,
  standard,
  ({ houseId, sceneId }: Pick<SceneRecord, "houseId" | "sceneId">) => ({ body: { houseId, sceneId } }),
);
