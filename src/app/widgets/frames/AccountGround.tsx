import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import "./AccountFrame.css";

interface AccountGroundProps {
  /** For dark text. */
  isWhiteBG?: boolean;
  className?: string;
  onPress?(): void;
  children: ReactNode;
}

/** The landscape behind an account screen, by day or at dusk. It stays where it is when the screen scrolls. */
export const AccountGround = ({ isWhiteBG = true, className = "", onPress, children }: AccountGroundProps) => (
  <div className="login" onClick={onPress}>
    <Picture name={isWhiteBG ? "account_background" : "login_background"} />
    <div className={`above ${className}`}>{children}</div>
  </div>
);
