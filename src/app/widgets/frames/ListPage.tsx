import type { ReactNode } from "react";
import type { Navigator } from "#app/navigation/stack";
import { TitleView } from "./TitleView";

export interface BarPageProps {
  title: string;
  navigator: Navigator;
  /** Called by the text button in the title bar, which is only shown with a cloud login. */
  onAction?(): void;
  /** Shows the text button with every kind of login. */
  isShowRightBtnSpecial?: boolean;
  /** Text of the button. Defaults to 保存. */
  actionText?: string;
  /** Called by the back arrow instead of closing the page. */
  leftBackWithDialog?(): void;
  className?: string;
  children: ReactNode;
  /** Dialogs and loading overlays. */
  overlays?: ReactNode;
}

/** A pushed page with a text button in its title bar. Its content must scroll itself. */
export const ListPage = ({ onAction, actionText, className = "", children, overlays, ...bar }: BarPageProps) => (
  <div className={`settings ${className}`}>
    <TitleView
      {...bar}
      isShowMenu={false}
      isShowRightBtn={onAction !== undefined}
      rightWord={actionText}
      rightAddButtonAction={onAction}
    />
    {children}
    {overlays}
  </div>
);
