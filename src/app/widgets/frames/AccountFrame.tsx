import type { ReactNode } from "react";
import { LoadingView } from "../dialogs/LoadingView";
import { onFormSubmit } from "../inputs/onFormSubmit";
import { AccountBackdrop } from "./AccountBackdrop";
import { TitleLabel } from "./TitleLabel";

export interface AccountFrameProps {
  title: string;
  /** Dark text on the landscape by day. Otherwise white text on the one at dusk. */
  isWhiteBG?: boolean;
  /** Text of the loading overlay, which is shown while this is set. */
  busyText?: string;
  onSubmit(): void;
  onPressTitle?(): void;
  /** Called on a tap next to the controls. */
  onGround?(): void;
  /** Rendered in the corner above the form. */
  corner?: ReactNode;
  children: ReactNode;
}

/** The frame of all account screens: the background, and the form with its title. */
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
