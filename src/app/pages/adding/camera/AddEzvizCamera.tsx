import { useLayoutEffect, useState } from "react";
import { toastShow } from "#app/base/toast";
import { cameraVendors } from "#app/catalogue/adding/cameraVendors";
import { readCode } from "#app/catalogue/adding/deviceCode";
import { checkDeviceBindOrNot } from "#app/communication/cameras/EzvizModule";
import { getDeviceBindStatus } from "#app/communication/requests/BindRequests";
import { getEzvizCameraToken } from "#app/communication/requests/CameraRequests";
import { failureText } from "#app/communication/rest/failureText";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddingPage } from "#app/pages/adding/form/AddingPage";
import type { CodeInputs } from "#app/pages/adding/form/openAdding";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { bindStatusText } from "./bindStatusText";
import { openEzvizNetwork } from "./openCameraAdding";
import { useCameraForm } from "./useCameraForm";

/** Form to add an EZVIZ camera by the code on it. */
export function AddEzvizCamera(props: PageProps & CodeInputs) {
  const { navigator, scanResult } = props;
  const [{ sn: serial = "", code = "", ct: model = "" }] = useState(() => readCode(scanResult));
  const camera = { ...cameraVendors.ezviz, serial, model, secret: code };
  const { formProps, deviceKey, add, submitAfter, sendRequest, loadingOverlay } = useCameraForm(props, camera);
  const [isOnline, setOnline] = useState(false);
  useLayoutEffect(
    () =>
      getEzvizCameraToken(
        cameraVendors.ezviz.typecode,
        () => {},
        (failure) => toastShow(failureText(failure)),
      ),
    [],
  );

  const addCamera = () => add(code);
  const setUpNetwork = () =>
    openEzvizNetwork(navigator, {
      deviceId: serial,
      secure: code,
      cameraType: model,
      configwifiSuccess: addCamera,
    });
  const submit = submitAfter(() =>
    sendRequest<{ isOnline?: boolean }>({
      title: appText("正在查询"),
      isRead: true,
      send: (ok, fail) =>
        checkDeviceBindOrNot(
          serial,
          model,
          (state) => {
            if (state.isBound) getDeviceBindStatus(deviceKey, (status) => fail(bindStatusText(status)), fail);
            else ok(state);
          },
          fail,
        ),
      done: (state) => (state.isOnline ? setOnline(true) : setUpNetwork()),
    }),
  );
  const closePromptAnd = (proceed: () => void) => () => {
    setOnline(false);
    proceed();
  };
  return (
    <AddingPage {...formProps} submit={submit}>
      <PopUpBoxModal
        visible={isOnline}
        tipMessage={appText("摄像头已经在线，确认要重新配网吗？")}
        cancelButtonText={appText("不需要")}
        okButtonText={appText("需要")}
        cancleButtonAction={closePromptAnd(addCamera)}
        okButtonAction={closePromptAnd(setUpNetwork)}
        onBack={() => setOnline(false)}
      />
      {loadingOverlay}
    </AddingPage>
  );
}
