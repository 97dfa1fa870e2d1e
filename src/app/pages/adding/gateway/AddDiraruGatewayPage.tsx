import { toastShow } from "#app/base/toast";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type GatewayNetworkInputs, openGatewayForm } from "#app/pages/adding/form/openAdding";
import { openWifiSetup, type WifiSetupInputs } from "#app/pages/adding/form/openWifiSetup";
import { isWifiOn } from "#app/platform/wifiState";
import { appText, isEng } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import "./addGateway.css";

const SMART = {
  name: "智能网关",
  guide: "    点击Reset键，WiFi指示灯进入闪烁状态。",
  picture: "guide_gateway",
};
const MULTIFUNCTIONAL = {
  name: "多功能网关",
  guide: "    点击按键，红色指示灯进入闪烁状态。",
  picture: "guide_multifunctional_gateway",
};

/** Explains how to prepare a gateway, connects it to a network, and then continues depending on `type`. */
export function AddDiraruGatewayPage({ navigator, route, ...params }: PageProps & GatewayNetworkInputs) {
  const { gatewayType } = params;
  const { name, guide, picture } = gatewayType === "multifunctionalGateway" ? MULTIFUNCTIONAL : SMART;

  const done: WifiSetupInputs["done"] = ({ SN, DK }) => {
    if (params.type === "scanDevice") {
      const { sn, gatewayDeviceKey, isReplace, roomId, roomName } = params;
      const scanResult = `SN:${SN}DK:${DK}`;
      const replacement = { sn, gatewayDeviceKey, isReplace, roomId, roomName };
      openGatewayForm(replacingNavigator(navigator), { ...replacement, scanResult, addType: "scan" });
      return;
    }
    navigator.pop();
    if (params.type === "settingWifi") toastShow(appText("配置网关网络成功"));
    else params.callBack();
  };
  const startSetup = () => {
    if (!isWifiOn()) toastShow(appText("请开启您的WiFi"));
    else if (params.type === "scanDevice") openWifiSetup(navigator, { gatewayType, done });
    else openWifiSetup(navigator, { gatewayType, deviceKey: params.deviceKey, done });
  };
  return (
    <SettingsPage
      title={(isEng() ? "" : appText(name)) + appText("网络配置")}
      navigator={navigator}
      actionText={appText("下一步")}
      onAction={startSetup}
      className="gatewayguide"
    >
      <p>{appText(guide)}</p>
      <Picture name={picture} />
    </SettingsPage>
  );
}
