import type { ReactNode } from "react";
import "./Night.css";

/** The dark ground of live pictures and talk. */
export const Night = ({ className = "", children }: { className?: string; children: ReactNode }) => (
  <div className={`night ${className}`}>{children}</div>
);
