import { useState } from "react";
import { toastShow } from "#app/base/toast";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { FormPage } from "#app/widgets/frames/FormPage";
import { useSubmit } from "#app/widgets/hooks/useSubmit";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import { CountTime } from "./CountTime";
import { type ContactKind, contacts } from "./contacts";

interface ContactEntry {
  contact: string;
  code: string;
  password: string;
}

interface ContactFormProps {
  navigator: Navigator;
  kind: ContactKind;
  /** Name of the contact, such as 手机号. */
  title?: string;
  /** Seconds until another code can be requested. Defaults to 30. */
  timeLeft?: number;
  sendCode(contact: string, ok: Ok, fail: Fail): void;
  /** Text of the loading overlay. If omitted, the caller shows the progress and the result itself. */
  busyText?: string;
  send(entry: ContactEntry, ok: Ok, fail: Fail): void;
  sent(contact: string): void;
}

/** Form for a phone number or an email address, and for the code that verifies it. */
export function ContactForm({
  navigator,
  kind,
  title = "",
  timeLeft = 30,
  sendCode,
  busyText,
  send,
  sent,
}: ContactFormProps) {
  const { picture, keyboardType, autoComplete, maxLength, missing, staysLocked, asksPassword, ...texts } =
    contacts[kind];
  const [contact, setContact] = useState("");
  const [code, setCode] = useState("");
  const [password, setPassword] = useState("");
  const [editable, setEditable] = useState(true);
  const codeRequest = useSubmit();
  const { saving, save } = useSubmit();
  const error = texts.findError(contact, title);

  const getVerifyCode = () => {
    if (error) return toastShow(error);
    setEditable(false);
    codeRequest.save(
      (ok, fail) => sendCode(contact, ok, fail),
      () => {},
    );
  };
  const submit = () => {
    if (!contact && missing) toastShow(appText(missing));
    else if (!code) toastShow(appText("请填写验证码"));
    else {
      save(
        (ok, fail) => send({ contact, code, password }, ok, fail),
        () => sent(contact),
      );
    }
  };
  const placeholder = texts.placeholder(title);
  return (
    <FormPage
      title={texts.heading(title)}
      navigator={navigator}
      submitText={asksPassword ? appText("提交") : undefined}
      busy={saving ? busyText : undefined}
      onSubmit={submit}
    >
      <div className="form">
        <TextInputBottomLine
          leftImage={picture}
          placeholder={placeholder}
          message={contact}
          onChangeText={setContact}
          maxLength={maxLength}
          keyboardType={keyboardType}
          autoComplete={autoComplete}
          editable={editable}
        />
        <TextInputBottomLine
          leftImage="user_code"
          placeholder={appText("验证码")}
          message={code}
          onChangeText={setCode}
          maxLength={10}
          keyboardType="numeric"
          autoComplete="one-time-code"
        >
          <CountTime
            timeLeft={timeLeft}
            clickable={!error}
            callBack={getVerifyCode}
            timingEnd={() => setEditable(!staysLocked)}
          />
        </TextInputBottomLine>
        {asksPassword && (
          <TextInputBottomLine
            leftImage="user_password"
            placeholder={appText("密码")}
            message={password}
            onChangeText={setPassword}
            maxLength={20}
            autoComplete="current-password"
            secureTextEntry
          />
        )}
      </div>
      {!asksPassword && <RoundTextButton title={appText("提 交")} />}
    </FormPage>
  );
}
