import { useState } from "react";
import { cameraOnWired, cameraOnWireless } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Wifi } from "#app/pages/adding/form/useWifiFields";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { CameraNetworkPage } from "./CameraNetworkPage";
import { CameraPairingStepsView } from "./CameraPairingStepsView";
import { ensureCameraPassword } from "./ensureCameraPassword";
import { WIRED_STEPS } from "./guideSteps";
import type { LeChangeNetworkInputs } from "./openCameraAdding";
import { WirelessSetupView } from "./WirelessSetupView";

const WIRELESS = "无线添加";
const WIRED = "有线添加";

/** Timeouts (ms) for the camera's reply after it was connected by Wi-Fi or by cable. */
const WIFI_TIMEOUT_MS = 60_000;
const CABLE_TIMEOUT_MS = 10_000;

/** Connects a LeChange camera to the home's network, by Wi-Fi or by cable, and binds it. */
export function LeChangeConfigWifiPage({
  navigator,
  deviceId,
  secure,
  cameraType,
  configwifiSuccess,
}: PageProps & LeChangeNetworkInputs) {
  const [method, choose] = useState(WIRELESS);
  /** Whether the camera has the Wi-Fi settings. After a later error they aren't sent again. */
  const [hasWifiSettings, setHasWifiSettings] = useState(false);
  const { sendRequest, loadingOverlay } = useRequest();
  const title = appText("配置中..");

  const bind = (code: string) =>
    sendRequest({
      title,
      send: (ok, fail) => cameraOnWired(deviceId, ok, fail),
      done() {
        navigator.pop();
        configwifiSuccess(code);
      },
    });
  const checkPassword = (timeLimit: number) =>
    ensureCameraPassword(navigator, sendRequest, {
      ...{ deviceId, title, timeLimit, unknown: appText("查询初始化状态失败") },
      ...{ code: secure, proceed: bind },
    });
  const pair = (wifi: Wifi, remember: () => void) => {
    if (hasWifiSettings) return checkPassword(WIFI_TIMEOUT_MS);
    sendRequest({
      title,
      send: (ok, fail) => cameraOnWireless(deviceId, { ...wifi, secure }, ok, fail),
      done() {
        remember();
        setHasWifiSettings(true);
        checkPassword(WIFI_TIMEOUT_MS);
      },
    });
  };
  const selectMethod = (newMethod: string) => {
    setHasWifiSettings(false);
    choose(newMethod);
  };
  return (
    <CameraNetworkPage navigator={navigator} ways={[WIRELESS, WIRED]} way={method} choose={selectMethod}>
      {method === WIRELESS ? (
        <WirelessSetupView
          model={cameraType}
          pair={pair}
          title={hasWifiSettings ? appText("WiFi配置已成功，点击重新") : undefined}
          change={() => setHasWifiSettings(false)}
        />
      ) : (
        <CameraPairingStepsView
          steps={WIRED_STEPS}
          title={appText("已完成上述操作，配置设备")}
          start={() => checkPassword(CABLE_TIMEOUT_MS)}
        />
      )}
      {loadingOverlay}
    </CameraNetworkPage>
  );
}
