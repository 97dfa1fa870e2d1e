import { useEffect, useRef, useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { publishWithResult } from "#app/communication/command/Mqtt";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { nameError, nameRules } from "#app/widgets/inputs/nameRules";
import "./panelMessage.css";

/** Sends a short text to the screen of a panel. */
export function LCDSendMessageView({ navigator, data }: PageProps & { data: DeviceRecord }) {
  const [text, setText] = useState("");
  const field = useRef<HTMLTextAreaElement>(null);
  const { sendRequest, loadingOverlay } = useRequest();
  useEffect(() => void field.current?.focus({ preventScroll: true }), []);
  const send = () => {
    // The panel wraps the text itself.
    const message = text.replace(/[\r\n]/g, "");
    const error = nameError(nameRules.message, message && text);
    if (error) return toastShow(error);
    sendRequest({
      title: appText("消息发送中"),
      delay: 500,
      send: (ok, fail) =>
        publishWithResult(data.gatewayDeviceKey ?? "", data.deviceKey, "write", { message }, ok, fail),
      okToast: appText("发送成功"),
      done: () => navigator.pop(),
    });
  };
  return (
    <SettingsPage
      title={appText("发送消息")}
      navigator={navigator}
      actionText={appText("发送")}
      onAction={send}
      className="panelmessage"
    >
      <textarea
        ref={field}
        aria-label={appText("发送消息")}
        placeholder={appText("请输入信息")}
        autoCapitalize="none"
        autoCorrect="off"
        spellCheck={false}
        value={text}
        onChange={(event) => setText(event.target.value)}
      />
      <p>{appText("最多输入25个汉字")}</p>
      {loadingOverlay}
    </SettingsPage>
  );
}
