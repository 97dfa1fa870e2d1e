import { isGatewayLogin } from "#app/base/flags";
import type { SceneRecord } from "#app/base/records";
import { tell } from "#app/base/tell";
import { toastShow } from "#app/base/toast";
import { sendTCPMessagePerformScene } from "#app/communication/command/lanLink";
import { sendOff } from "#app/model/onItsWay";
import { appText } from "#app/translation/appText";
import { startScene } from "./startScene";
import { unseenAfter } from "./unseenBy";

const failed = (): string => appText("执行失败");

/**
 * Has the cloud run a scene or a linkage, or the gateway when logged in to one, and says how it went; `failText` makes
 * what is said of a failure.
 */
export function runScene(scene: SceneRecord, failText: (failure: string) => string = failed): void {
  const arrive = sendOff(scene);
  const end = (text: string, unseen: string[] = []) => {
    arrive();
    if (unseen.length > 0) tell([text, ...unseen].join("\n\n"));
    else toastShow(text);
  };
  const ok = () => end(appText("执行成功"), unseenAfter(scene));
  const fail = (failure: string) => end(failText(failure));
  if (isGatewayLogin()) sendTCPMessagePerformScene(scene.sceneId, ok, fail);
  else startScene(scene, ok, fail);
}
