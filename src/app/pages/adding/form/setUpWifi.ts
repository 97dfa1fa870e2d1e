import { parseRecord } from "#app/base/parseJson";
import { toastShow } from "#app/base/toast";
import { wifiKindOf } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { openWifiReset } from "./openWifiReset";
import { openWifiSetup } from "./openWifiSetup";

/**
 * Connects a Wi-Fi device to another network: first the user resets it, then the app sends it the network and the
 * broker.
 */
export function setUpWifi(deviceKey: string, navigator: Navigator): void {
  const deviceData = wifiKindOf(AppData.deviceMap.get(deviceKey)?.deviceType);
  if (!deviceData) return;
  const callBack = (closePage: () => void) => {
    const { brokerInfo } = AppData.deviceMap.get(deviceKey) ?? {};
    if (!brokerInfo) {
      // The cache never contains it, so the user should only delete the device if it is missing after a load.
      toastShow(appText(session.loaded ? "broker信息不全，请删除后重新添加" : "数据加载失败"));
      return;
    }
    const { brokerURL, brokerName, brokerPassword } = parseRecord(brokerInfo) ?? {};
    // The password may be empty, because a broker may not need one.
    if ([brokerURL, brokerName, brokerPassword].some((value) => typeof value !== "string")) {
      toastShow(appText("broker信息不全"));
      return;
    }
    const broker = { domain: AppData.domain, brokerURL, brokerName, brokerPassword };
    const done = () => {
      toastShow(appText("配网信息下发成功，设备正在联网中"));
      closePage();
    };
    openWifiSetup(navigator, { deviceData, deviceKey, broker, done });
  };
  openWifiReset(navigator, { deviceData, callBack });
}
