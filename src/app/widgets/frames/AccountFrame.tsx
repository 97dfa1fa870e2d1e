import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import { LoadingView } from "../dialogs/LoadingView";
import { useSky } from "../hooks/useSky";
import { sendForm } from "../inputs/sendForm";
import { TitleLabel } from "./TitleLabel";
import "./AccountFrame.css";

export interface AccountFrameProps {
  title: string;
  isWhiteBG?: boolean;
  /** Covers the screen while it is given. */
  busyText?: string;
  onSubmit(): void;
  onPressTitle?(): void;
  /** A tap beside the controls. */
  onGround?(): void;
  /** The corner above the form. */
  corner?: ReactNode;
  children: ReactNode;
}

/** What the account screens share: the ground, and the form with its title. */
export function AccountFrame({
  title,
  isWhiteBG = false,
  busyText,
  onSubmit,
  onPressTitle,
  onGround,
  corner,
  children,
}: AccountFrameProps) {
  useSky(isWhiteBG ? undefined : "login_background");
  return (
    <div className="login" onClick={onGround}>
      {!isWhiteBG && <Picture name="login_background" />}
      {corner}
      <form className={isWhiteBG ? "" : "over"} noValidate onSubmit={sendForm(onSubmit)}>
        <div onClick={onPressTitle}>
          <TitleLabel title={title} isWhiteBG={isWhiteBG} />
        </div>
        {children}
      </form>
      <LoadingView isShow={busyText !== undefined} title={busyText} />
    </div>
  );
}
