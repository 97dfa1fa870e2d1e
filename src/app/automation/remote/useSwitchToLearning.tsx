import { type ReactNode, useState } from "react";
import type { VdeviceRecord } from "#app/base/records";
import { CONTROL_LEARNED } from "#app/catalogue/SocketRemoteData";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { openLearning } from "./openRemotePages";
import { updateRemote } from "./updateRemote";

interface SwitchToLearning {
  switchToLearning(remote: VdeviceRecord): void;
  views: ReactNode;
}

/**
 * Switches the remote of an IR blaster to learned codes. Asks the user first, because there is no way back to the code
 * sets.
 */
export function useSwitchToLearning(navigator: Navigator, rowType: string): SwitchToLearning {
  const [remote, setRemote] = useState<VdeviceRecord>();
  const { sendRequest, loadingOverlay } = useRequest();
  const close = () => setRemote(undefined);
  const switchToLearning = () => {
    close();
    sendRequest({
      title: appText("正在保存"),
      send: (ok, fail) => updateRemote(remote!, { controlType: CONTROL_LEARNED }, ok, fail),
      done: (learning) => openLearning(replacingNavigator(navigator), rowType, learning as VdeviceRecord),
    });
  };
  const views = (
    <>
      <PopUpBoxModal
        visible={remote !== undefined}
        tipMessage={appText("学习按键后，此遥控器不能再匹配品牌，是否继续？")}
        cancleButtonAction={close}
        okButtonAction={switchToLearning}
      />
      {loadingOverlay}
    </>
  );
  return { switchToLearning: setRemote, views };
}
