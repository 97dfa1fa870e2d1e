import { noop } from "#app/base/noop";
import { toastShow } from "#app/base/toast";
import { COMMON_SEND_BUND, COMMON_SEND_CHECK } from "#app/communication/requests/BindRequests";
import { AppData } from "#app/model/AppData";
import { replacingNavigator } from "#app/navigation/replacingNavigator";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ContactForm } from "./ContactForm";
import { contactBoundText } from "./contacts";
import { openPasswordChange } from "./openPasswordChange";
import type { PhoneBindingInputs } from "./openPhoneBinding";
import { saveUserInformation } from "./saveUserInformation";

/** Page to bind a phone number to an account that has none. */
export function BindCellphoneNumber({
  navigator,
  title = appText("手机号"),
  loadingMessage = appText("正在绑定"),
  timeLeft,
  getCellphoneNumber = noop,
  isCamera = false,
  getCameraVerifyCode = noop,
  getCameraSubmit = noop,
  accountFailture,
}: PageProps & PhoneBindingInputs) {
  const form = { navigator, kind: "phone", title, timeLeft } as const;
  if (isCamera) {
    return (
      <ContactForm
        {...form}
        sendCode={(number) => getCameraVerifyCode(number)}
        send={({ contact, code }) => getCameraSubmit(contact, code)}
        sent={noop}
      />
    );
  }
  const saveCellphoneNum = (number: string) => {
    // In this case nobody is logged in, and the cached home may belong to another user.
    if (accountFailture) AppData.wechat = number;
    else saveUserInformation({ wechat: number });
    getCellphoneNumber(number);
    toastShow(contactBoundText(title));
    if (accountFailture) {
      openPasswordChange(replacingNavigator(navigator), "changgePasswordPage", { accountFailture });
    } else {
      navigator.pop();
    }
  };
  return (
    <ContactForm
      {...form}
      sendCode={COMMON_SEND_CHECK}
      busyText={loadingMessage}
      send={({ contact, code }, ok, fail) => COMMON_SEND_BUND(contact, code, ok, fail)}
      sent={saveCellphoneNum}
    />
  );
}
