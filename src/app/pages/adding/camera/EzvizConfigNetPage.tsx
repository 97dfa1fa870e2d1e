import { cameraOnWireless } from "#app/communication/cameras/EzvizModule";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Wifi } from "#app/pages/adding/form/useWifiFields";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { CameraNetworkPage } from "./CameraNetworkPage";
import type { EzvizNetworkInputs } from "./openCameraAdding";
import { WirelessSetupView } from "./WirelessSetupView";

const WIRELESS = "无线添加";

/** Connects an EZVIZ camera to the home's Wi-Fi. */
export function EzvizConfigNetPage({
  navigator,
  deviceId,
  secure,
  cameraType,
  configwifiSuccess,
}: PageProps & EzvizNetworkInputs) {
  const { sendRequest, loadingOverlay } = useRequest();
  const pair = ({ ssid, password }: Wifi, remember: () => void) =>
    sendRequest({
      title: appText("配置中.."),
      send: (ok, fail) => cameraOnWireless(ssid, password, deviceId, secure, cameraType, ok, fail),
      done() {
        remember();
        navigator.pop();
        configwifiSuccess();
      },
    });
  return (
    <CameraNetworkPage navigator={navigator} ways={[WIRELESS]} way={WIRELESS}>
      <WirelessSetupView model={cameraType} pair={pair}>
        <p className="note small">{appText("注：如没有连接WiFi，请先连接WiFi，再重新进入此页面")}</p>
      </WirelessSetupView>
      {loadingOverlay}
    </CameraNetworkPage>
  );
}
