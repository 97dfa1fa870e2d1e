import { useEffect, useRef, useState } from "react";
import { setupKindOf } from "#app/catalogue/adding/setupKind";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { WifiSetupInputs } from "#app/pages/adding/form/openWifiSetup";
import { useWifiFields } from "#app/pages/adding/form/useWifiFields";
import { type JoinProgress, joinDeviceToNetwork } from "#app/platform/hotspots";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { FormPage } from "#app/widgets/frames/FormPage";
import "./addWifi.css";

/** Texts that are shown while connecting, and after an error. */
const STATUS_TEXTS: Partial<Record<Step, string>> = { searching: "搜索中", found: "正在请求连接" };
const ERROR_TEXTS: Partial<Record<Step, string>> = {
  missing: "没有找到设备，请重置设备后重试",
  refused: "设备无法加入网络，请检查WiFi名称和密码",
  silent: "设备配置失败，请重试",
};
type Step = JoinProgress | "searching";

/** Asks for the home's Wi-Fi and sends it to a device that was just reset. */
export function CommonWifiConfigPage({
  navigator,
  deviceData,
  gatewayType,
  deviceKey,
  broker,
  done,
}: PageProps & WifiSetupInputs) {
  const { deviceName, deviceImg, matches } = setupKindOf(deviceData, gatewayType);
  const [step, setStep] = useState<Step>();
  const stop = useRef(() => {});
  useEffect(() => () => stop.current(), []);

  const status = step && STATUS_TEXTS[step];
  const error = step && ERROR_TEXTS[step];
  const { wifi, fields, remember } = useWifiFields(!status);
  const start = () => {
    if (status || !wifi.ssid) return;
    setStep("searching");
    stop.current = joinDeviceToNetwork({ deviceKey, matches, network: wifi, broker }, (newStep, device) => {
      setStep(newStep);
      if (newStep !== "joined") return;
      remember();
      navigator.pop();
      done({ SN: device!.sn, DK: device!.deviceKey });
    });
  };
  return (
    <FormPage title={appText("网络配置")} navigator={navigator} onSubmit={start}>
      <div className={status ? "setupkind calls" : "setupkind"}>
        <Picture name={deviceImg} />
        <b>{appText(deviceName)}</b>
        <p role={error ? "alert" : "status"}>{appText(status ?? error ?? "请输入WiFi密码")}</p>
      </div>
      {fields}
      <RoundTextButton title={appText(error ? "重试" : "连接")} disabled={!wifi.ssid || status !== undefined} />
    </FormPage>
  );
}
