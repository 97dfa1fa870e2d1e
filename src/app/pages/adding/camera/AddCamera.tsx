import { useState } from "react";
import { cameraVendors } from "#app/catalogue/adding/cameraVendors";
import { readCode } from "#app/catalogue/adding/deviceCode";
import { checkDeviceBindOrNot, checkDeviceOnline } from "#app/communication/cameras/LeChange";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import type { CodeInputs } from "#app/pages/adding/form/openAdding";
import { appText } from "#app/translation/appText";
import { ensureCameraPassword } from "./ensureCameraPassword";
import { openLeChangeNetwork } from "./openCameraAdding";
import { useCameraAccount } from "./useCameraAccount";
import { useCameraForm } from "./useCameraForm";

/** Timeout (ms) for the camera's reply. */
const REPLY_TIMEOUT_MS = 10_000;

/** Form to add a LeChange camera by the code on it. */
export function AddCamera(props: PageProps & CodeInputs) {
  const { navigator, scanResult } = props;
  const [{ sn: serial = "", dt: model = "", rc: secret = "" }] = useState(() => readCode(scanResult));
  const camera = { ...cameraVendors.lechange, serial, model, secret };
  const { formProps, cameraDT, add, submitAfter, sendRequest, loadingOverlay } = useCameraForm(props, camera);
  const { withAccount, prompt } = useCameraAccount(navigator, cameraVendors.lechange.typecode);
  /** Stored with the camera: the code on it, or its password once it has one. */
  const [code, setCode] = useState(secret);
  const addWith = (newCode: string) => {
    setCode(newCode);
    add(newCode);
  };

  const title = appText("正在查询");
  const proceed = (isOnline: boolean) => {
    if (isOnline) {
      ensureCameraPassword(navigator, sendRequest, {
        ...{ deviceId: serial, title, timeLimit: REPLY_TIMEOUT_MS, unknown: appText("添加失败") },
        ...{ code, proceed: addWith },
      });
    } else {
      openLeChangeNetwork(navigator, {
        ...{ deviceId: serial, secure: code, cameraType: cameraDT },
        configwifiSuccess: addWith,
      });
    }
  };
  const submit = submitAfter(() =>
    withAccount(() =>
      sendRequest<boolean>({
        title,
        isRead: true,
        send: (ok, fail) =>
          checkDeviceBindOrNot(
            serial,
            () =>
              checkDeviceOnline(
                serial,
                () => ok(true),
                () => ok(false),
              ),
            fail,
          ),
        done: proceed,
      }),
    ),
  );
  return (
    <AddingPage {...formProps} submit={submit}>
      {prompt}
      {loadingOverlay}
    </AddingPage>
  );
}
