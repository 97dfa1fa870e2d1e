import { useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import {
  addLeChangePhoneOrEmail,
  checkoutVerificationCode,
  getCameraToken,
  getIsRegisterAccount,
} from "#app/communication/requests/CameraRequests";
import { CAMERA_NOT_REFISTER } from "#app/communication/rest/AppUrl";
import { getErrorMessage } from "#app/communication/rest/errorTexts";
import { failureText } from "#app/communication/rest/failureText";
import type { Navigator } from "#app/navigation/stack";
import { openPhoneBinding } from "#app/pages/entry/account/openPhoneBinding";
import { appText } from "#app/translation/appText";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";

const doNothing = () => {};
const showError = (failure: string) => toastShow(failureText(failure));

const FORM = "BindCellphoneNumber";

/**
 * Checks whether the user has an account at the camera vendor, and offers to create one by phone number. Render
 * `prompt`.
 */
export function useCameraAccount(navigator: Navigator, typecode: string) {
  const hasAccount = useRef(false);
  const [isPromptOpen, setPromptOpen] = useState(false);
  const isOpen = useIsMounted();

  const check = (found: () => void) =>
    getIsRegisterAccount(
      typecode,
      () => {
        hasAccount.current = true;
        found();
      },
      (failure) => isOpen.current && failure === getErrorMessage(CAMERA_NOT_REFISTER) && setPromptOpen(true),
    );
  useOnMountBeforePaint(() => check(() => getCameraToken(typecode, doNothing, showError)));

  const register = (phone: string, code: string) =>
    checkoutVerificationCode(
      phone,
      code,
      typecode,
      () => {
        hasAccount.current = true;
        toastShow(appText("绑定成功"));
        getCameraToken(typecode, doNothing, doNothing);
        const formRoute = navigator.getCurrentRoutes().findLast(({ component }) => component === FORM);
        if (formRoute) navigator.remove(formRoute);
      },
      () => toastShow(appText("绑定失败，请确认输入验证码是否正确")),
    );
  const bind = () => {
    setPromptOpen(false);
    openPhoneBinding(navigator, FORM, {
      isCamera: true,
      getCameraVerifyCode: (phone) => addLeChangePhoneOrEmail(phone, typecode, doNothing, showError),
      getCameraSubmit: register,
    });
  };
  const prompt = (
    <PopUpBoxModal
      visible={isPromptOpen}
      tipMessage={appText("还没有绑定摄像头账号，是否去绑定？")}
      cancleButtonAction={() => setPromptOpen(false)}
      okButtonAction={bind}
    />
  );
  /** Calls `proceed` only if there is an account. Otherwise it checks again, and the user must repeat the action. */
  const withAccount = (proceed: () => void) => (hasAccount.current ? proceed() : check(doNothing));
  return { withAccount, prompt };
}
