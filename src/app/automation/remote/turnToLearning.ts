import type { VdeviceRecord } from "../../base/records";
import { CONTROL_LEARNED } from "../../catalogue/SocketRemoteData";
import { inPlace } from "../../navigation/inPlace";
import type { Navigator } from "../../navigation/stack";
import { appText } from "../../translation/appText";
import type { Asked } from "../../widgets/hooks/useRequest";
import { openLearning } from "./openRemotePages";
import { updateRemote } from "./updateRemote";

/** From now on a transponder's remote sends what it is taught: no page leads back to the code sets. */
export const turnToLearning = (navigator: Navigator, rowType: string, remote: VdeviceRecord): Asked => ({
  title: appText("正在保存"),
  send: (ok, fail) => updateRemote(remote, { controlType: CONTROL_LEARNED }, ok, fail),
  done: (learning) => openLearning(inPlace(navigator), rowType, learning as VdeviceRecord),
});
