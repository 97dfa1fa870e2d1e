import { parseRecord } from "#app/base/parseJson";
import { toastShow } from "#app/base/toast";
import { wifiKindOf } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { openWifiReset } from "./openWifiReset";
import { openWifiSetup } from "./openWifiSetup";

/** Brings a Wi-Fi device into another network: first the user resets it, then it is told how to reach the broker. */
export function setUpWifi(deviceKey: string, navigator: Navigator): void {
  const deviceData = wifiKindOf(AppData.deviceMap.get(deviceKey)?.deviceType);
  if (!deviceData) return;
  const callBack = (leave: () => void) => {
    const { brokerInfo } = AppData.deviceMap.get(deviceKey) ?? {};
    if (!brokerInfo) {
      // The phone's copy of the home never holds it, which is no reason to delete the device.
      toastShow(appText(session.loaded ? "broker信息不全，请删除后重新添加" : "数据加载失败"));
      return;
    }
    const { brokerURL, brokerName, brokerPassword } = parseRecord(brokerInfo) ?? {};
    // A broker may do without a password, which then is empty.
    if ([brokerURL, brokerName, brokerPassword].some((value) => typeof value !== "string")) {
      toastShow(appText("broker信息不全"));
      return;
    }
    const broker = { domain: AppData.domain, brokerURL, brokerName, brokerPassword };
    const done = () => {
      toastShow(appText("配网信息下发成功，设备正在联网中"));
      leave();
    };
    openWifiSetup(navigator, { deviceData, deviceKey, broker, done });
  };
  openWifiReset(navigator, { deviceData, callBack });
}
