import type { ReactNode } from "react";

/** Row with a property of the device. `children` are on the right. */
export const ValueRow = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="row">
    <span>{label}</span>
    {children}
  </div>
);
