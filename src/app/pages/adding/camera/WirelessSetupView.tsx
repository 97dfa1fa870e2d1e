import { type ReactNode, useRef, useState } from "react";
import { getCameraConfigWIfiTipWord } from "#app/catalogue/CameraType";
import { useWifiFields, type Wifi } from "#app/pages/adding/form/useWifiFields";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { onFormSubmit } from "#app/widgets/inputs/onFormSubmit";
import { CameraPairingStepsView } from "./CameraPairingStepsView";
import { wirelessSteps } from "./guideSteps";
import "#app/widgets/frames/FormPage.css";

interface WirelessSetupViewProps {
  /** Model code of the camera. */
  model: string;
  /** Call `remember` once the camera has joined the Wi-Fi. */
  pair(wifi: Wifi, remember: () => void): void;
  /** Label of the button that starts the pairing. */
  title?: string;
  /** Called if the user wants to change the Wi-Fi or its password. */
  change?(): void;
  /** Further notes about the Wi-Fi. */
  children?: ReactNode;
}

/** Asks for the Wi-Fi, explains how to prepare the camera, and starts the pairing. */
export function WirelessSetupView({ model, pair, title, change, children }: WirelessSetupViewProps) {
  const { wifi, fields, remember } = useWifiFields();
  const [isGuided, setGuided] = useState(false);
  const [isPromptOpen, setPromptOpen] = useState(false);
  const wasAsked = useRef(false);
  const steps = wirelessSteps(model);

  if (!isGuided) {
    return (
      <form className="formpage" noValidate onSubmit={onFormSubmit(() => wifi.ssid && setGuided(true))}>
        {fields}
        <RoundTextButton title={appText("连接")} disabled={!wifi.ssid} />
        <p className="note">{appText("如果您使用的是双频路由器，请不要让摄像头连接5G频段的WiFi")}</p>
        {children}
      </form>
    );
  }
  const start = () => {
    // Instructions without pictures are easily skipped: ask once whether all steps were done.
    const isConfirmed = steps !== undefined || wasAsked.current;
    wasAsked.current = !isConfirmed;
    if (isConfirmed) pair(wifi, remember);
    else setPromptOpen(true);
  };
  const back = () => {
    setGuided(false);
    change?.();
  };
  const guide = { title: title ?? appText("已完成上述操作，配置WiFi"), start };
  const close = () => setPromptOpen(false);
  return (
    <>
      {steps ? (
        <CameraPairingStepsView steps={steps} {...guide} />
      ) : (
        <div className="words">
          <p>{appText("1、设备连接电源。")}</p>
          <p>{appText(getCameraConfigWIfiTipWord(model))}</p>
          <p>{appText("3、点击下方按钮，配置WiFi。")}</p>
          <RoundTextButton title={guide.title} onPress={start} />
        </div>
      )}
      <button type="button" className="link" onClick={back}>
        {appText("更改WiFi密码")}
      </button>
      <PopUpBoxModal
        visible={isPromptOpen}
        tipMessage={appText("确认完成上述所有步骤？")}
        cancleButtonAction={close}
        okButtonAction={close}
      />
    </>
  );
}
