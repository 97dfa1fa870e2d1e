import type { ComponentProps } from "react";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

interface AccountInfoCellProps extends ComponentProps<typeof CommonCell_PTP> {
  /** The value, under the title. */
  rightText?: string;
  /** False: a row that leads nowhere. */
  showRightImg?: boolean;
}

/** A row of the account settings. */
export const AccountInfoCell = ({
  title = "显示的文字",
  rightText,
  showRightImg = false,
  rightImageStyle = GlobalStyles.rightImageStyle,
  titleStyle = { marginLeft: 12 },
  cHeight = 80,
  ...cell
}: AccountInfoCellProps) => (
  <CommonCell_PTP
    {...cell}
    title={
      <>
        {title}
        {rightText && <small>{`    ${rightText}`}</small>}
      </>
    }
    titleStyle={titleStyle}
    cHeight={cHeight}
    rightImageStyle={showRightImg ? rightImageStyle : { ...rightImageStyle, visibility: "hidden" }}
  />
);
