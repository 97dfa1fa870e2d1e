import { useEffect } from "react";
import { noop } from "#app/base/noop";
import { toastShow } from "#app/base/toast";
import { isVendorConfigured } from "#app/communication/cameras/callVendor";
import { closeImageEncry } from "#app/communication/cameras/EzvizModule";
import type { CameraInfo } from "#app/communication/requests/CameraRequests";
import { stateOf } from "#app/model/stateInfo";
import type { PageProps } from "#app/navigation/screenRegistries";
import { askForMicrophone } from "#app/platform/media/sound";
import { appText } from "#app/translation/appText";
import { CameraPage, type CameraPageInputs } from "./CameraPage";

export function EzvizLivePage(props: PageProps & CameraPageInputs) {
  // Asks for the microphone now, so that the user can talk immediately.
  useEffect(() => void askForMicrophone(), []);

  const disableEncryption = ({ isEncrypt, deviceSerial = "" }: CameraInfo) => {
    const { code } = stateOf(props.cameraData).configuration;
    if (!code || Number(isEncrypt) !== 1 || !isVendorConfigured("ezviz")) return;
    closeImageEncry(deviceSerial, String(code), noop, () => toastShow(appText("解除加密失败，请退出重试")));
  };
  return <CameraPage {...props} known={disableEncryption} />;
}
