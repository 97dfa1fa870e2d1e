import { useState } from "react";
import { type AroundWifi, getDeviceAroundWifi } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { openWifiJoin } from "./openCameraAdding";
import "./cameraAdd.css";

/** Lists the Wi-Fi networks near a camera, to connect it to another one. */
export function LechangeSelectWifiPage({ navigator, deviceId }: PageProps & { deviceId: string }) {
  const [networks, setNetworks] = useState<readonly AroundWifi[]>([]);
  const { sendRequest, loadingOverlay } = useRequest();
  useOnMountBeforePaint(() =>
    sendRequest<AroundWifi[]>({
      title: appText("加载中"),
      isDismissible: true,
      isRead: true,
      send: (ok, fail) => getDeviceAroundWifi(deviceId, ok, fail),
      done: setNetworks,
    }),
  );
  return (
    <SettingsPage title={appText("配置WiFi")} navigator={navigator} className="camerawifi">
      <div className="rows">
        {networks.map((wifiData) => (
          <CommonCell_PTP
            key={wifiData.bssid}
            title={wifiData.ssid}
            rightButton={wifiData.auth !== "OPEN" && <Picture name="wifi_not_open" size={18} />}
            isSelected={wifiData.linkStatus !== 0}
            clickAction={() => openWifiJoin(navigator, { wifiData, deviceId })}
          />
        ))}
      </div>
      {loadingOverlay}
    </SettingsPage>
  );
}
