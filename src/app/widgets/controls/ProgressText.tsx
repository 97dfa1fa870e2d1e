import type { CSSProperties } from "react";

interface ProgressTextProps {
  label: string;
  value: number;
  style?: CSSProperties;
}

/** A label with its value in percent, such as 亮度：37%. */
export const ProgressText = ({ label, value, style }: ProgressTextProps) => (
  <p className="percent" style={style}>
    {`${label}${value}%`}
  </p>
);
