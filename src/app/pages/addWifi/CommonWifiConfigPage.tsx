import { useEffect, useRef, useState } from "react";
import { setupKindOf } from "../../catalogue/setupKind";
import { Storage } from "../../model/Storage";
import type { PageProps } from "../../navigation/registers";
import { introduce, type SetupStep } from "../../platform/hotspots";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { RoundTextButton } from "../../widgets/controls/RoundTextButton";
import { FormPage } from "../../widgets/frames/FormPage";
import { TextInputBottomLine } from "../../widgets/inputs/TextInputBottomLine";
import type { SetupParams } from "../scan/openSetup";
import "./addWifi.css";

/** The phone remembers the network's name, never its password. */
const WIFI_NAME = "wifiName";

/** What is going on, and what went wrong. */
const UNDER_WAY: Partial<Record<Step, string>> = { searching: "搜索中", found: "正在请求连接" };
const FAILED: Partial<Record<Step, string>> = {
  missing: "没有找到设备，请重置设备后重试",
  refused: "设备无法加入网络，请检查WiFi名称和密码",
  silent: "设备配置失败，请重试",
};
type Step = SetupStep | "searching";

/** Asks for the home's Wi-Fi and hands it to a device that has just been reset. */
export function CommonWifiConfigPage({
  navigator,
  route,
  deviceData,
  gatewayType,
  deviceKey,
  broker,
  done,
}: PageProps & SetupParams) {
  const { deviceName, deviceImg, fits } = setupKindOf(deviceData, gatewayType);
  const [ssid, setSsid] = useState("");
  const [password, setPassword] = useState("");
  const [isReadable, setReadable] = useState(false);
  const [step, setStep] = useState<Step>();
  const stop = useRef(() => {});
  useEffect(() => {
    Storage.get(WIFI_NAME, (name = "") => setSsid((typed) => typed || name));
    return () => stop.current();
  }, []);

  const doing = step && UNDER_WAY[step];
  const fault = step && FAILED[step];
  const start = () => {
    if (doing || !ssid) return;
    setStep("searching");
    stop.current = introduce({ deviceKey, fits, network: { ssid, password }, broker }, (next, device) => {
      setStep(next);
      if (next !== "joined") return;
      Storage.save(WIFI_NAME, ssid);
      navigator.remove(route);
      done({ SN: device!.sn, DK: device!.deviceKey });
    });
  };
  return (
    <FormPage title={appText("网络配置")} navigator={navigator} onSubmit={start}>
      <div className={doing ? "setupkind calls" : "setupkind"}>
        <Picture name={deviceImg} />
        <b>{appText(deviceName)}</b>
        <p role={fault ? "alert" : "status"}>{appText(doing ?? fault ?? "请输入WiFi密码")}</p>
      </div>
      <div className="form">
        <TextInputBottomLine
          title={appText("WIFI名称")}
          leftImage="set_network"
          placeholder={appText("WIFI名称")}
          message={ssid}
          onChangeText={setSsid}
          editable={!doing}
          maxLength={32}
        />
        <TextInputBottomLine
          title={appText("WIFI密码")}
          leftImage="user_password"
          placeholder={appText("WIFI密码")}
          message={password}
          onChangeText={setPassword}
          editable={!doing}
          maxLength={64}
          secureTextEntry={!isReadable}
        >
          <button
            type="button"
            className="eye hit"
            aria-label={appText("显示密码")}
            aria-pressed={isReadable}
            onClick={() => setReadable(!isReadable)}
          >
            <Picture name={isReadable ? "password_shown" : "password_hidden"} size={22} />
          </button>
        </TextInputBottomLine>
      </div>
      <RoundTextButton title={appText(fault ? "重试" : "连接")} disabled={!ssid || doing !== undefined} />
    </FormPage>
  );
}
