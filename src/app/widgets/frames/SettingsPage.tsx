import type { ReactNode } from "react";
import type { Navigator } from "../../navigation/stack";
import { TitleView } from "./TitleView";

interface SettingsPageProps {
  title: string;
  navigator: Navigator;
  /** What the word in the title bar does; it is there under a cloud login only. */
  act?(): void;
  /** The word, where it isn't 保存. */
  word?: string;
  /** What the back arrow does instead of closing the page. */
  leftBackWithDialog?(): void;
  /** How the contents are laid out. */
  className?: string;
  children: ReactNode;
}

/** A pushed page whose contents scroll under its title bar. */
export const SettingsPage = ({ act, word, className = "", children, ...bar }: SettingsPageProps) => (
  <div className="settings">
    <TitleView
      {...bar}
      isShowMenu={false}
      isShowRightBtn={act !== undefined}
      rightWord={word}
      rightAddButtonAction={act}
    />
    <div className={`rest ${className}`}>{children}</div>
  </div>
);
