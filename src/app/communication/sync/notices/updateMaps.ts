import type { Fields, Id, SceneRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { copyOnto } from "#app/model/copyOnto";
import { saveSceneWithObject } from "#app/model/sqlCache";

/** The maps whose records change as plain records; `key` is the field that files them. */
const PLACES = { defenceMap: "defenceId", sceneMap: "sceneId", roomMap: "roomId" } as const;
type Place = keyof typeof PLACES;

const mapOf = (place: Place): Map<string, Fields> => AppData[place] as Map<string, Fields>;
const keyIn = (place: Place, data: Fields): string => String(data[PLACES[place]]);

export const add =
  (place: Place) =>
  ({ data }: Fields): void =>
    void mapOf(place).set(keyIn(place, data), data);

/** Copies what a notice delivers onto the record, if it is known. */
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

/** A linkage that no longer has conditions of a sort comes without the field. */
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

/** The cache holds scenes whole, and a notice may bring less. */
export function saveScene({ sceneId }: SceneRecord): void {
  const scene = AppData.sceneMap.get(String(sceneId));
  if (scene) saveSceneWithObject(scene);
}

/** Arms or disarms the zone with this id. */
export function setDefenceState(defenceId: Id, state: Id): void {
  const zone = AppData.defenceMap.get(String(defenceId));
  if (zone) zone.state = state;
}
