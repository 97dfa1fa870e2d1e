import { isGatewayLogin } from "#app/base/flags";
import type { SceneRecord } from "#app/base/records";
import { showMessage } from "#app/base/showMessage";
import { toastShow } from "#app/base/toast";
import { sendTCPMessagePerformScene } from "#app/communication/command/gatewayConnection";
import { markPending } from "#app/model/pendingCommands";
import { appText } from "#app/translation/appText";
import { requestSceneRun } from "./requestSceneRun";
import { sceneSensorProblemTexts } from "./sensorProblems";

const failed = (): string => appText("执行失败");

/**
 * Makes the cloud run a scene or linkage, or the gateway after a gateway login, and shows the result. `failText`
 * returns the message for an error.
 */
export function runScene(scene: SceneRecord, failText: (failure: string) => string = failed): void {
  const clearPending = markPending(scene);
  const finish = (text: string, problems: string[] = []) => {
    clearPending();
    if (problems.length > 0) showMessage([text, ...problems].join("\n\n"));
    else toastShow(text);
  };
  const ok = () => finish(appText("执行成功"), sceneSensorProblemTexts(scene));
  const fail = (failure: string) => finish(failText(failure));
  if (isGatewayLogin()) sendTCPMessagePerformScene(scene.sceneId, ok, fail);
  else requestSceneRun(scene, ok, fail);
}
