import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { toastShow } from "#app/base/toast";
import { changeCellphoneNumber, getVerificationCode } from "#app/communication/requests/FetchByAccount";
import { AppData } from "#app/model/AppData";
import { _saveAutoLogin, deleteAccount, renameAccount } from "#app/model/savedAccounts";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ContactForm } from "./ContactForm";
import type { PhoneChangeInputs } from "./openPhoneChange";
import { saveUserInformation } from "./saveUserInformation";

/** Replaces the number in the model and in the saved login. It may also be the login name and the user name. */
function replaceNumber(previous: string | undefined, number: string): void {
  const { loginAccount = "", userName } = AppData;
  const isLogin = loginAccount === previous;
  if (isLogin) {
    AppData.loginAccount = number;
    emit(EmittertType.CHANGE_PHONENUM, number);
  }
  if (userName === previous) {
    // Without a user name, the user must log in again next time. Until then no other saved account may open this home.
    deleteAccount(loginAccount, () => {});
    _saveAutoLogin(false);
  } else if (isLogin) {
    renameAccount(loginAccount, number);
  }
  saveUserInformation({ wechat: number, userName: userName === previous ? number : userName });
}

/** Page to change the phone number of the account. */
export function ChangeCellphoneNumber({ navigator, getCellphoneNumber, timeLeft }: PageProps & PhoneChangeInputs) {
  const saveCellphoneNum = (number: string) => {
    replaceNumber(AppData.wechat, number);
    getCellphoneNumber(number);
    toastShow(appText("修改成功"));
    navigator.pop();
  };
  return (
    <ContactForm
      navigator={navigator}
      kind="newPhone"
      timeLeft={timeLeft}
      sendCode={(mobileNumber, ok, fail) => getVerificationCode({ mobileNumber }, ok, fail)}
      busyText={appText("正在修改")}
      send={({ contact: wechat, ...proof }, ok, fail) => changeCellphoneNumber({ wechat, ...proof }, ok, fail)}
      sent={saveCellphoneNum}
    />
  );
}
