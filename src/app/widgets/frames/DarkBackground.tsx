import type { ReactNode } from "react";
import "./DarkBackground.css";

/** The dark ground of live pictures and talk. */
export const DarkBackground = ({ className = "", children }: { className?: string; children: ReactNode }) => (
  <div className={`night ${className}`}>{children}</div>
);
