import type { ReactNode } from "react";
import "./EditableWhenReady.css";

/** What can only be read until it `isReady` to be changed: what was entered before would be lost. */
export const EditableWhenReady = ({ isReady, children }: { isReady: boolean; children: ReactNode }) => (
  <div className="editable" inert={!isReady}>
    {children}
  </div>
);
