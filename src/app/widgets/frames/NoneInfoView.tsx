import { Picture } from "../controls/Picture";

interface NoneInfoViewProps {
  imageSource: string;
  info?: string;
  infoTextSize?: number;
  infoTextColor?: string;
  bgcColor?: string;
}

/** Shown instead of an empty list. */
export function NoneInfoView({ imageSource, info = "", infoTextSize, infoTextColor, bgcColor }: NoneInfoViewProps) {
  return (
    <div className="none" style={{ background: bgcColor }}>
      <Picture name={imageSource} />
      <p style={{ fontSize: infoTextSize, color: infoTextColor }}>{info}</p>
    </div>
  );
}
