import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";

interface NoneInfoViewProps {
  imageSource: string;
  info?: string;
  infoTextSize?: number;
  infoTextColor?: string;
  bgcColor?: string;
  /** Button to add the first entry. */
  children?: ReactNode;
}

/** Shown instead of an empty list. */
export function NoneInfoView({
  imageSource,
  info = "",
  infoTextSize,
  infoTextColor,
  bgcColor,
  children,
}: NoneInfoViewProps) {
  return (
    <div className="none" style={{ background: bgcColor }}>
      <Picture name={imageSource} />
      <p style={{ fontSize: infoTextSize, color: infoTextColor }}>{info}</p>
      {children}
    </div>
  );
}
