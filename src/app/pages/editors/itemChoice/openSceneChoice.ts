import type { SceneListItem } from "#app/automation/editorItem";
import type { Id } from "#app/base/records";
import { opener } from "#app/navigation/opener";

/** Copies the actions of a scene. */
interface Copy {
  isNeedId?: false;
  gatewayDeviceKey?: string;
  sceneCallBack(items: SceneListItem[]): void;
}

/** Selects one scene, or none (""). */
interface Pick {
  isNeedId: true;
  selectedId: Id;
  /** Only the scenes of this room; "" for all. */
  roomId: Id;
  sceneCallBack(sceneId: Id): void;
}

export type SceneChoiceInputs = Copy | Pick;

export const openSceneChoice = opener("TouchControlSceneSelectPage");
