import type { ReactNode } from "react";
import type { Navigator } from "#app/navigation/stack";
import { TitleView } from "./TitleView";

export interface BarPageProps {
  title: string;
  navigator: Navigator;
  /** What the word in the title bar does; it is there under a cloud login only. */
  act?(): void;
  /** The word is there without a login too. */
  isShowRightBtnSpecial?: boolean;
  /** The word, where it isn't 保存. */
  word?: string;
  /** What the back arrow does instead of closing the page. */
  leftBackWithDialog?(): void;
  className?: string;
  children: ReactNode;
}

/** A pushed page with a word in its title bar, over a list that scrolls by itself. */
export const ListPage = ({ act, word, className = "", children, ...bar }: BarPageProps) => (
  <div className={`settings ${className}`}>
    <TitleView
      {...bar}
      isShowMenu={false}
      isShowRightBtn={act !== undefined}
      rightWord={word}
      rightAddButtonAction={act}
    />
    {children}
  </div>
);
