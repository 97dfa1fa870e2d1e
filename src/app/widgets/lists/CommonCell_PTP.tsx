import type { CSSProperties, ReactNode } from "react";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { palette } from "#app/look/palette";
import type { IconState } from "#app/picture/picture";
import { Picture } from "../controls/Picture";
import { SelectionMark } from "../controls/SelectionMark";
import { usePress } from "../hooks/usePress";

interface CommonCellProps {
  title?: ReactNode;
  /** Describes the icon. Screen readers read this after the title. */
  description?: string;
  isOffLine?: boolean;
  titleStyle?: CSSProperties;
  leftImage?: string;
  leftLook?: IconState;
  /** Whether the icon shows a state, which may be stale. */
  showsState?: boolean;
  leftImageStyle?: CSSProperties;
  /** The current value, on the right. */
  value?: ReactNode;
  rightButton?: ReactNode;
  rightImage?: string;
  rightImageStyle?: CSSProperties;
  /** In a list to select from: whether this value is selected. Adds a mark on the right. */
  isSelected?: boolean;
  cHeight?: number;
  cellBackgroundColor?: string;
  activeOpacity?: number;
  clickAction?(): void;
  longPressAction?(): void;
  showImageTitleLine?: boolean;
}

/** Color of the arrow. Without a fixed color, `Picture` would render three elements instead of one in each row. */
const PALE = palette["glyph-pale"];

/** A list row that can be tapped. */
export function CommonCell_PTP({
  title = "显示的文字",
  description,
  isOffLine = false,
  leftImage,
  leftLook,
  showsState = false,
  titleStyle = { marginLeft: leftImage ? 20 : 0 },
  leftImageStyle = { width: 35, height: 35 },
  value,
  rightButton,
  rightImage,
  rightImageStyle = GlobalStyles.rightImageStyle,
  isSelected,
  cHeight = 50,
  cellBackgroundColor,
  activeOpacity,
  clickAction = () => {},
  longPressAction,
  showImageTitleLine = false,
}: CommonCellProps) {
  const press = usePress(clickAction, longPressAction);
  const style = { height: cHeight, background: cellBackgroundColor, "--pressed": activeOpacity } as CSSProperties;
  return (
    <button
      type="button"
      className={showImageTitleLine ? "row inset" : "row"}
      style={style}
      aria-description={description}
      aria-pressed={isSelected}
      {...press}
    >
      {leftImage && (
        <Picture
          isGround
          name={leftImage}
          look={leftLook}
          className={showsState ? "state" : ""}
          style={leftImageStyle}
        />
      )}
      <span className={isOffLine ? "one gone" : "one"} style={titleStyle}>
        {title}
      </span>
      {value && <span className="val one">{value}</span>}
      {rightButton}
      {isSelected !== undefined && <SelectionMark isSelected={isSelected} />}
      {rightImage && <Picture isGround name={rightImage} look={PALE} style={rightImageStyle} />}
    </button>
  );
}
