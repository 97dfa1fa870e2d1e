import type { ReactNode } from "react";
import { toastShow } from "#app/base/toast";
import type { DoneCallback } from "#app/communication/cameras/vendorReplies";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { FormPage } from "#app/widgets/frames/FormPage";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { hasPasswordLength, isCameraPassword } from "./cameraPassword";
import { toDoneCallback } from "./toDoneCallback";
import "./cameraAdd.css";

interface PasswordPageProps extends PageProps {
  title: string;
  /** What the page asks for. */
  intro: string;
  /** Its fields. */
  children: ReactNode;
  notes: readonly string[];
  /** The button. */
  word: string;
  password: string;
  /** It was typed twice, and not the same. */
  differs?: boolean;
  /** What the page says while the camera is asked. */
  busy: string;
  send(password: string, done: DoneCallback): void;
  /** Called when the page has closed itself. */
  done(password: string): void;
}

/** Asks for a camera's password, and the camera what it thinks of it. */
export function PasswordPage({
  navigator,
  route,
  title,
  intro,
  children,
  notes,
  word,
  password,
  differs = false,
  busy,
  send,
  done,
}: PasswordPageProps) {
  const { ask, cover } = useRequest();
  const isReady = hasPasswordLength(password) && !differs;
  const submit = () => {
    if (!isReady) return;
    if (!isCameraPassword(password)) {
      toastShow(appText("密码格式错误，必须为字母数字组合"));
      return;
    }
    ask({
      title: busy,
      send: (ok, fail) => send(password, toDoneCallback(ok, fail)),
      done() {
        navigator.remove(route);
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
      <RoundTextButton title={word} disabled={!isReady} />
      {cover}
    </FormPage>
  );
}
