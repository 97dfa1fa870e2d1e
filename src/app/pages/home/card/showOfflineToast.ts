import type { HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { masterOf } from "#app/model/masterOf";
import { appText } from "#app/translation/appText";

/** Shows which device is offline: the gateway, if that is offline itself. */
export function showOfflineToast(record: HomeRecord): void {
  const master = masterOf(record);
  const gatewayKey = "gatewayDeviceKey" in master ? master.gatewayDeviceKey : undefined;
  const gateway = AppData.gatewayMap.get(gatewayKey ?? "");
  const name = (gateway?.offline && gateway.alias) || record.alias || appText("设备");
  toastShow(`     "${name}${appText('" 不在线，\r\n请检查网络连接后重试。')}`);
}
