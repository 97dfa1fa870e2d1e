import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import { useStatusBarColor } from "../hooks/useStatusBarColor";
import "./AccountFrame.css";

interface AccountBackdropProps {
  /** The landscape by day, for dark text. Otherwise the one at dusk. */
  isWhiteBG?: boolean;
  className?: string;
  onPress?(): void;
  children: ReactNode;
}

/** The landscape behind an account screen, by day or at dusk. It doesn't scroll with the screen. */
export function AccountBackdrop({ isWhiteBG = true, className = "", onPress, children }: AccountBackdropProps) {
  const landscape = isWhiteBG ? "account_background" : "login_background";
  useStatusBarColor(landscape);
  return (
    <div className="login" onClick={onPress}>
      <Picture name={landscape} />
      <div className={`above ${className}`}>{children}</div>
    </div>
  );
}
