import type { ReactNode } from "react";
import "./EditableWhenReady.css";

/** Makes a form read-only until `isReady`: earlier input would be lost. */
export const EditableWhenReady = ({ isReady, children }: { isReady: boolean; children: ReactNode }) => (
  <div className="editable" inert={!isReady}>
    {children}
  </div>
);
