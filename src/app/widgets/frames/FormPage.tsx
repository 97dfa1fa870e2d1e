import type { ReactNode } from "react";
import { isCloudLogin } from "#app/base/flags";
import type { Navigator } from "#app/navigation/stack";
import { LoadingView } from "../dialogs/LoadingView";
import { onFormSubmit } from "../inputs/onFormSubmit";
import { ListPage } from "./ListPage";
import "./FormPage.css";

interface FormPageProps {
  title: string;
  navigator: Navigator;
  /** Text of the submit button in the title bar. If omitted, the form needs its own button. */
  submitText?: string;
  /** Text of the loading overlay while a request is pending. */
  busy?: string;
  onSubmit(): void;
  children: ReactNode;
}

/** A page with a short form. */
export function FormPage({ title, navigator, submitText, busy, onSubmit, children }: FormPageProps) {
  return (
    <ListPage
      title={title}
      navigator={navigator}
      actionText={submitText}
      {...(submitText !== undefined && { onAction: onSubmit })}
    >
      <form className="rest formpage" noValidate onSubmit={onFormSubmit(onSubmit)}>
        {children}
        {/* For the Enter key. Disabled while the title bar doesn't show its submit button. */}
        {submitText !== undefined && <button type="submit" hidden disabled={!isCloudLogin()} />}
      </form>
      <LoadingView isShow={busy !== undefined} title={busy} />
    </ListPage>
  );
}
