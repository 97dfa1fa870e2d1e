import { isGatewayLogin } from "../base/flags";
import type { SceneRecord } from "../base/records";
import { toastShow } from "../base/toast";
import { sendTCPMessagePerformScene } from "../communication/command/lanLink";
import { StartScene } from "../communication/requests/SceneRequests";
import { sendOff } from "../model/onItsWay";
import { appText } from "../translation/appText";

/** Has the cloud run a scene, or the gateway when logged in to one, and says how it went. */
export function runScene(scene: SceneRecord): void {
  const { houseId, sceneId } = scene;
  const arrive = sendOff(scene);
  const end = (text: string) => () => {
    arrive();
    toastShow(text);
  };
  const [ok, fail] = [end(appText("执行成功")), end(appText("执行失败"))];
  if (isGatewayLogin()) sendTCPMessagePerformScene(sceneId, ok, fail);
  else StartScene({ houseId, sceneId }, ok, fail);
}
