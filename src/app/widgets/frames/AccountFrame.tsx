import type { ReactNode } from "react";
import { LoadingView } from "../dialogs/LoadingView";
import { onFormSubmit } from "../inputs/onFormSubmit";
import { AccountBackdrop } from "./AccountBackdrop";
import { TitleLabel } from "./TitleLabel";

export interface AccountFrameProps {
  title: string;
  /** Dark text, on the landscape by day. */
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
  return (
    <AccountBackdrop isWhiteBG={isWhiteBG} onPress={onGround}>
      {corner}
      <form className={isWhiteBG ? "" : "over"} noValidate onSubmit={onFormSubmit(onSubmit)}>
        <div onClick={onPressTitle}>
          <TitleLabel title={title} isWhiteBG={isWhiteBG} />
        </div>
        {children}
      </form>
      <LoadingView isShow={busyText !== undefined} title={busyText} />
    </AccountBackdrop>
  );
}
