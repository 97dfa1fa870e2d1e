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

const ignore = () => {};
const tell = (failure: string) => toastShow(failureText(failure));

const FORM = "BindCellphoneNumber";

/**
 * Checks whether the user has an account at the camera vendor, and offers to create one by phone number. Render
 * `prompt`.
 */
export function useCameraAccount(navigator: Navigator, typecode: string) {
  const isThere = useRef(false);
  const [asks, setAsks] = useState(false);
  const isOpen = useIsMounted();

  const check = (found: () => void) =>
    getIsRegisterAccount(
      typecode,
      () => {
        isThere.current = true;
        found();
      },
      (failure) => isOpen.current && failure === getErrorMessage(CAMERA_NOT_REFISTER) && setAsks(true),
    );
  useOnMountBeforePaint(() => check(() => getCameraToken(typecode, ignore, tell)));

  const register = (phone: string, code: string) =>
    checkoutVerificationCode(
      phone,
      code,
      typecode,
      () => {
        isThere.current = true;
        toastShow(appText("绑定成功"));
        getCameraToken(typecode, ignore, ignore);
        const form = navigator.getCurrentRoutes().findLast(({ component }) => component === FORM);
        if (form) navigator.remove(form);
      },
      () => toastShow(appText("绑定失败，请确认输入验证码是否正确")),
    );
  const bind = () => {
    setAsks(false);
    openPhoneBinding(navigator, FORM, {
      isCamera: true,
      getCameraVerifyCode: (phone) => addLeChangePhoneOrEmail(phone, typecode, ignore, tell),
      getCameraSubmit: register,
    });
  };
  const prompt = (
    <PopUpBoxModal
      visible={asks}
      tipMessage={appText("还没有绑定摄像头账号，是否去绑定？")}
      cancleButtonAction={() => setAsks(false)}
      okButtonAction={bind}
    />
  );
  /** Calls `goOn` only if there is an account. Otherwise it checks again, and the user must repeat the action. */
  const withAccount = (goOn: () => void) => (isThere.current ? goOn() : check(ignore));
  return { withAccount, prompt };
}
