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
  /** Submits from the title bar; without it the form has a button of its own. */
  word?: string;
  /** What is under way. */
  busy?: string;
  onSubmit(): void;
  children: ReactNode;
}

/** A page that asks for a few things and sends them. */
export function FormPage({ title, navigator, word, busy, onSubmit, children }: FormPageProps) {
  return (
    <ListPage title={title} navigator={navigator} word={word} {...(word !== undefined && { act: onSubmit })}>
      <form className="rest formpage" noValidate onSubmit={onFormSubmit(onSubmit)}>
        {children}
        {/* The Enter key wants a button in the form, and does nothing where the word isn't there. */}
        {word !== undefined && <button type="submit" hidden disabled={!isCloudLogin()} />}
      </form>
      <LoadingView isShow={busy !== undefined} title={busy} />
    </ListPage>
  );
}
