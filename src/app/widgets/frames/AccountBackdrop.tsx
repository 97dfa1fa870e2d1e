import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import { useStatusBarColor } from "../hooks/useStatusBarColor";
import "./AccountFrame.css";

interface AccountGroundProps {
  /** For dark text. */
  isWhiteBG?: boolean;
  className?: string;
  onPress?(): void;
  children: ReactNode;
}

/** The landscape behind an account screen, by day or at dusk. It stays where it is when the screen scrolls. */
export function AccountBackdrop({ isWhiteBG = true, className = "", onPress, children }: AccountGroundProps) {
  const landscape = isWhiteBG ? "account_background" : "login_background";
  useStatusBarColor(landscape);
  return (
    <div className="login" onClick={onPress}>
      <Picture name={landscape} />
      <div className={`above ${className}`}>{children}</div>
    </div>
  );
}
