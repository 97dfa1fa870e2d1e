import type { ReactNode } from "react";
import "./DarkBackground.css";

/** The dark background of live video and calls. */
export const DarkBackground = ({ className = "", children }: { className?: string; children: ReactNode }) => (
  <div className={`night ${className}`}>{children}</div>
);
