import { toastShow } from "#app/base/toast";
import { COMMON_SEND_BUND, COMMON_SEND_CHECK } from "#app/communication/requests/BindRequests";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ContactForm } from "./ContactForm";
import { contactBoundText } from "./contacts";
import { saveUserInformation } from "./saveUserInformation";

interface BindEmailPageProps extends PageProps {
  title?: string;
  loadingMessage?: string;
  timeLeft?: number;
  getEmail?(address: string): void;
}

/** Page to bind an email address to the account, which can't be changed later. */
export function BindEmailPage({
  navigator,
  title = appText("邮箱"),
  loadingMessage = appText("正在绑定..."),
  timeLeft,
  getEmail = () => {},
}: BindEmailPageProps) {
  const saveEmail = (address: string) => {
    saveUserInformation({ email: address });
    getEmail(address);
    toastShow(contactBoundText(title));
    navigator.pop();
  };
  return (
    <ContactForm
      navigator={navigator}
      kind="email"
      title={title}
      timeLeft={timeLeft}
      sendCode={COMMON_SEND_CHECK}
      busyText={loadingMessage}
      send={({ contact, code }, ok, fail) => COMMON_SEND_BUND(contact, code, ok, fail)}
      sent={saveEmail}
    />
  );
}
