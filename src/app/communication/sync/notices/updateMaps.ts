import type { Fields, Id, SceneRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { copyReceivedFields } from "#app/model/copyReceivedFields";
import { saveSceneWithObject } from "#app/model/sqlCache";

/** Maps whose records need no special handling, with the field that is the key. */
const KEY_FIELDS = { defenceMap: "defenceId", sceneMap: "sceneId", roomMap: "roomId" } as const;
type MapName = keyof typeof KEY_FIELDS;

const mapOf = (mapName: MapName): Map<string, Fields> => AppData[mapName] as Map<string, Fields>;
const keyIn = (mapName: MapName, data: Fields): string => String(data[KEY_FIELDS[mapName]]);

/** Returns a handler that adds the record in a notice to this map of the model. */
export const adderTo =
  (mapName: MapName) =>
  ({ data }: Fields): void =>
    void mapOf(mapName).set(keyIn(mapName, data), data);

/** Returns a handler that copies the received fields to the record in this map, if it exists. */
export const updaterOf =
  (mapName: MapName) =>
  ({ data }: Fields): void => {
    const known = mapOf(mapName).get(keyIn(mapName, data));
    if (known) copyReceivedFields(known, data);
  };

/** Returns a handler that removes the record from this map. */
export const removerFrom =
  (mapName: MapName) =>
  ({ data }: Fields): void =>
    void mapOf(mapName).delete(keyIn(mapName, data));

/** If a linkage no longer has any conditions of a type, the notice lacks the field, so it is deleted first. */
export function updateScene({ data }: Fields): void {
  const scene = AppData.sceneMap.get(String(data["sceneId"]));
  if (!scene) return;
  delete scene.triggerListV2;
  delete scene.dateCondition;
  copyReceivedFields(scene, { roomId: "", ...data });
}

export function moveScene({ data }: Fields): void {
  const scene = AppData.sceneMap.get(String(data["sceneId"]));
  if (scene) scene.roomId = data["roomId"] ?? "";
}

/** Caches the scene from the model: the cache contains complete scenes, but a notice may contain only some fields. */
export function saveScene({ sceneId }: SceneRecord): void {
  const scene = AppData.sceneMap.get(String(sceneId));
  if (scene) saveSceneWithObject(scene);
}

/** Arms or disarms the zone with this id. */
export function setDefenceState(defenceId: Id, state: Id): void {
  const zone = AppData.defenceMap.get(String(defenceId));
  if (zone) zone.state = state;
}
