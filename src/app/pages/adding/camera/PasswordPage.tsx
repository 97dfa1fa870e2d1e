import type { ReactNode } from "react";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { FormPage } from "#app/widgets/frames/FormPage";
import { type PageRequest, useRequest } from "#app/widgets/hooks/useRequest";
import { hasPasswordLength, isCameraPassword } from "./cameraPassword";
import "./cameraAdd.css";

interface PasswordPageProps extends PageProps {
  title: string;
  /** Instruction above the fields. */
  intro: string;
  /** The password fields. */
  children: ReactNode;
  notes: readonly string[];
  /** Label of the button. */
  submitText: string;
  password: string;
  /** The password and its repetition differ. */
  differs?: boolean;
  /** Text of the loading overlay. */
  busy: string;
  send: PageRequest["send"];
  /** Called after the page has closed itself. */
  done(password: string): void;
}

/** Page to enter a camera's password, which stays open until the camera accepts it. */
export function PasswordPage({
  navigator,
  title,
  intro,
  children,
  notes,
  submitText,
  password,
  differs = false,
  busy,
  send,
  done,
}: PasswordPageProps) {
  const { sendRequest, loadingOverlay } = useRequest();
  const isReady = hasPasswordLength(password) && !differs;
  const submit = () => {
    if (!isReady) return;
    if (!isCameraPassword(password)) {
      toastShow(appText("密码格式错误，必须为字母数字组合"));
      return;
    }
    sendRequest({
      title: busy,
      send,
      done() {
        navigator.pop();
        done(password);
      },
    });
  };
  return (
    <FormPage title={title} navigator={navigator} onSubmit={submit}>
      <p className="camerahint">{intro}</p>
      <div className="form">{children}</div>
      <div className="camerahint">
        {notes.map((note) => (
          <p key={note}>{note}</p>
        ))}
      </div>
      <RoundTextButton title={submitText} disabled={!isReady} />
      {loadingOverlay}
    </FormPage>
  );
}
