import { isGatewayLogin } from "../../base/flags";
import type { SceneRecord } from "../../base/records";
import { toastShow } from "../../base/toast";
import { sendTCPMessagePerformScene } from "../../communication/command/lanLink";
import { StartScene } from "../../communication/requests/SceneRequests";
import type { Navigator } from "../../navigation/stack";
import { appText } from "../../translation/appText";

export const openAllScenes = (navigator: Navigator): void =>
  navigator.push({ name: "AllScenePage", component: "AllScenePage", params: { purpose: "ViewAndExecute" } });

/** Without a scene the editor makes a new one. */
export const openSceneEditor = (navigator: Navigator, scene?: SceneRecord): void =>
  navigator.push({ name: "SceneAddEdit", component: "SceneAddEdit", ...(scene && { sceneData: scene }) });

/** Runs a scene. The home tab leads to the editor when there is nothing to run. */
export function runScene(scene: SceneRecord, { navigator, isHomeTab }: { navigator: Navigator; isHomeTab: boolean }) {
  const ok = () => toastShow(appText("执行成功"));
  const fail = () => toastShow(appText("执行失败"));
  if (isGatewayLogin()) {
    sendTCPMessagePerformScene(scene.sceneId, ok, fail);
  } else if (isHomeTab && !scene.actionList?.length) {
    toastShow(appText("此情景模式未配置"));
    openSceneEditor(navigator, scene);
  } else {
    StartScene({ houseId: scene.houseId, sceneId: scene.sceneId }, ok, fail);
  }
}
