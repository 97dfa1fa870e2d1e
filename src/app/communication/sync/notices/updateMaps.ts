import type { Fields, Id, SceneRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { copyOnto } from "#app/model/copyOnto";
import { saveSceneWithObject } from "#app/model/sqlCache";

/** Maps whose records need no special handling, with the field that is the key. */
const PLACES = { defenceMap: "defenceId", sceneMap: "sceneId", roomMap: "roomId" } as const;
type Place = keyof typeof PLACES;

const mapOf = (place: Place): Map<string, Fields> => AppData[place] as Map<string, Fields>;
const keyIn = (place: Place, data: Fields): string => String(data[PLACES[place]]);

export const add =
  (place: Place) =>
  ({ data }: Fields): void =>
    void mapOf(place).set(keyIn(place, data), data);

/** Copies the received fields to the record, if it exists. */
export const update =
  (place: Place) =>
  ({ data }: Fields): void => {
    const known = mapOf(place).get(keyIn(place, data));
    if (known) copyOnto(known, data);
  };

export const remove =
  (place: Place) =>
  ({ data }: Fields): void =>
    void mapOf(place).delete(keyIn(place, data));

/** If a linkage no longer has any conditions of a type, the notice lacks the field, so it is deleted first. */
export function updateScene({ data }: Fields): void {
  const scene = AppData.sceneMap.get(String(data["sceneId"]));
  if (!scene) return;
  delete scene.triggerListV2;
  delete scene.dateCondition;
  copyOnto(scene, { roomId: "", ...data });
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
