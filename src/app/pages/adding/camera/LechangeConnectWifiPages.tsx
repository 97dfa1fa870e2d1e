import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { controlDeviceWifi } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import { closeWithPagesBelow } from "#app/pages/adding/form/closeWithPagesBelow";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { FormPage } from "#app/widgets/frames/FormPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { PasswordField } from "#app/widgets/inputs/PasswordField";
import type { WifiJoinInputs } from "./openCameraAdding";
import "./cameraAdd.css";

/** Connects an existing camera to the selected network. */
export function LechangeConnectWifiPages({ navigator, route, deviceId, wifiData }: PageProps & WifiJoinInputs) {
  const { ssid, bssid, auth } = wifiData;
  const [password, setPassword] = useState("");
  const { sendRequest, loadingOverlay } = useRequest();
  const prompt = appText("请输入WiFi密码");
  const connect = () => {
    if (auth !== "OPEN" && !password) {
      toastShow(prompt);
      return;
    }
    sendRequest({
      title: appText("配置中.."),
      send: (ok, fail) => controlDeviceWifi(deviceId, { ssid, bssid, password }, ok, fail),
      okToast: appText("配置WiFi成功"),
      done: () => closeWithPagesBelow(navigator, route, 1),
    });
  };
  return (
    <FormPage title={appText("配置WiFi")} navigator={navigator} onSubmit={connect}>
      <p className="camerahint">
        {appText("即将连接的WiFi：")}
        {ssid}
      </p>
      <div className="form">
        <PasswordField
          leftImage="user_password"
          placeholder={prompt}
          message={password}
          onChangeText={setPassword}
          maxLength={64}
        />
      </div>
      <RoundTextButton title={appText("连接")} />
      <p className="camerahint">{appText("如果您使用的是双频路由器，请不要让摄像头连接5G频段的WiFi")}</p>
      {loadingOverlay}
    </FormPage>
  );
}
