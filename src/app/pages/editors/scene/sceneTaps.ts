import { runScene } from "#app/automation/runScene";
import { isGatewayLogin } from "#app/base/flags";
import type { SceneRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

export const openAllScenes = (navigator: Navigator): void =>
  navigator.push({ name: "AllScenePage", component: "AllScenePage", params: { purpose: "ViewAndExecute" } });

/** Opens the editor of a scene. Omit `scene` to add a new one. */
export const openSceneEditor = (navigator: Navigator, scene?: SceneRecord): void =>
  navigator.push({ name: "SceneAddEdit", component: "SceneAddEdit", params: scene && { sceneData: scene } });

/** Handles a tap on a scene: runs it. On the home tab, a scene without actions opens its editor instead. */
export function tapScene(scene: SceneRecord, { navigator, isHomeTab }: { navigator: Navigator; isHomeTab: boolean }) {
  if (isHomeTab && !isGatewayLogin() && !scene.actionList?.length) {
    toastShow(appText("此情景模式未配置"));
    openSceneEditor(navigator, scene);
  } else {
    runScene(scene);
  }
}
