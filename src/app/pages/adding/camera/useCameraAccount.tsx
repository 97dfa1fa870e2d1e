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

/** The user's account at a camera's maker, which is made by phone number where there is none. `prompt` is to be drawn. */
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
  /** Goes on only with an account; else it is looked for once more, and the user has to ask again. */
  const withAccount = (goOn: () => void) => (isThere.current ? goOn() : check(ignore));
  return { withAccount, prompt };
}
