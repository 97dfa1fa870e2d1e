import { useEffect } from "react";
import { toastShow } from "../../base/toast";
import { isThere } from "../../communication/cameras/askMaker";
import { closeImageEncry } from "../../communication/cameras/EzvizModule";
import type { CameraInfo } from "../../communication/requests/CameraRequests";
import { stateOf } from "../../model/stateInfo";
import type { PageProps } from "../../navigation/registers";
import { askForMicrophone } from "../../platform/media/sound";
import { appText } from "../../translation/appText";
import { CameraPage, type CameraPageInputs } from "./CameraPage";

export function EzvizLivePage(props: PageProps & CameraPageInputs) {
  // So that talking can begin at once.
  useEffect(() => void askForMicrophone(), []);

  const decrypt = ({ isEncrypt, deviceSerial = "" }: CameraInfo) => {
    const { code } = stateOf(props.cameraData).configuration;
    if (!code || Number(isEncrypt) !== 1 || !isThere("ezviz")) return;
    closeImageEncry(deviceSerial, String(code), (ok) => {
      if (!ok) toastShow(appText("解除加密失败，请退出重试"));
    });
  };
  return <CameraPage {...props} known={decrypt} />;
}
