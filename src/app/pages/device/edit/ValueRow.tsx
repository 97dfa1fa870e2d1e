import type { ReactNode } from "react";

/** A line of what a device is: `children` stand at the right. */
export const ValueRow = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className="row">
    <span>{label}</span>
    {children}
  </div>
);
