import type { ComponentProps } from "react";
import { GlobalStyles } from "#app/look/GlobalStyles";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

interface AccountInfoCellProps extends ComponentProps<typeof CommonCell_PTP> {
  /** Value below the title. */
  rightText?: string;
  /** Shows the arrow of a row that opens a page. */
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
