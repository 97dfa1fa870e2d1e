import type { SceneRecord } from "#app/base/records";
import {
  ADD_DEVICELINKAGE,
  ADD_SCENE,
  DELETE_SCENE,
  START_SCENE,
  UPDATE_DEVICELINK_STATE,
  UPDATE_DEVICELINK_STATE_NEW,
  UPDATE_DEVICELINKAGE,
  UPDATE_SCENE,
} from "../rest/AppUrl";
import { endpoint, standardHeaders } from "../rest/endpoint";

/** Runs a scene. */
export const StartScene = endpoint(
  "PUT",
  START_SCENE,
  standardHeaders,
  ({ houseId, sceneId }: Pick<SceneRecord, "houseId" | "sceneId">) => ({ body: { houseId, sceneId } }),
);

/** Requests to add or update scenes and linkages. Each must contain the complete record. */
export const AddScene = endpoint("POST", ADD_SCENE);
export const UpdateScene = endpoint("PUT", UPDATE_SCENE);
export const AddDeviceLink = endpoint("POST", ADD_DEVICELINKAGE);
export const UpdateDeviceLink = endpoint("PUT", UPDATE_DEVICELINKAGE);

/** Deletes a scene or a linkage. */
export const DelScene = endpoint("PUT", DELETE_SCENE, standardHeaders, ({ sceneId }: Pick<SceneRecord, "sceneId">) => ({
  body: { sceneId },
}));

const linkSwitchEndpoint = (path: string) =>
  endpoint("PUT", path, standardHeaders, ({ sceneId }: SceneRecord, enable: boolean) => ({
    body: { sceneMap: [{ sceneId, sceneState: enable ? "enable" : "disable" }] },
  }));
const switchOldLink = linkSwitchEndpoint(UPDATE_DEVICELINK_STATE);
const switchNewLink = linkSwitchEndpoint(UPDATE_DEVICELINK_STATE_NEW);

/** Enables or disables a linkage. Those with conditions in the old format need a separate request. */
export const UpdateDeviceLinkState: typeof switchNewLink = (linkage, ...rest) =>
  (linkage.triggerListV2 ? switchNewLink : switchOldLink)(linkage, ...rest);
