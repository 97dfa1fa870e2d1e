import { useRef } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import type { SettingsViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { useRequest } from "#app/widgets/hooks/useRequest";
import "./curtain.css";

type Direction = "default" | "reverse";

/** Settings for a curtain that opens when it should close: reverses the direction of its motor. */
export function OpenCloseCurtainEdit({ deviceData }: SettingsViewProps & { deviceData: DeviceRecord }) {
  const { deviceKey, gatewayDeviceKey = "" } = deviceData;
  const { sendRequest, loadingOverlay } = useRequest();
  const direction = useRef<Direction>("default");

  useOnMount(() => {
    let isOpen = true;
    const read = () => {
      // When the reply arrives, the motor's direction is already in the device's record.
      const { motor_run_direction: reported } = stateOf(AppData.deviceMap.get(deviceKey) ?? deviceData).configuration;
      if (reported === "default" || reported === "reverse") direction.current = reported;
    };
    const failed = (text: string) => isOpen && toastShow(text);
    publishToConfigWithResult(gatewayDeviceKey, deviceKey, "read", { motor_run_direction: "" }, read, failed);
    return () => {
      isOpen = false;
    };
  });

  const reverseDirection = () => {
    const next = direction.current === "default" ? "reverse" : "default";
    sendRequest({
      title: appText("正在设置"),
      send(ok, fail) {
        const configuration = { motor_run_direction: next };
        publishToConfigWithResult(gatewayDeviceKey, deviceKey, "write", configuration, ok, fail);
      },
      okToast: appText("切换窗帘运行方向成功"),
      failToast: appText("切换窗帘运行方向失败，请重试"),
      done() {
        direction.current = next;
      },
    });
  };

  return (
    <div className="rows curtainhelp">
      <div className="row">
        <span className="one">{appText("使用帮助")}</span>
      </div>
      <p>
        {appText("如果窗帘运行方向与控制相反，请点击")}
        <button type="button" className="hit" onClick={reverseDirection}>
          {appText("切换窗帘运行方向")}
        </button>
      </p>
      {loadingOverlay}
    </div>
  );
}
