import type { Look } from "../../picture/picture";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";

interface OrderDeviceCardProps {
  width: number;
  leftImage?: string;
  look?: Look;
  /** Any text counts as on: it says that there is no on or off. */
  switchState: boolean | string;
  cardState?: string;
  isOffLine?: boolean;
  title?: string;
}

/** A device's card where it can only be moved. */
export function OrderDeviceCard({ width, title, look, leftImage, ...state }: OrderDeviceCardProps) {
  const { switchState, cardState, isOffLine } = state;
  const classes = ["card", !switchState && "off", isOffLine && "gone"].filter(Boolean);
  return (
    <div className={classes.join(" ")} style={{ width, height: width / 2 }}>
      <span className="txt">
        <b className="one">{title}</b>
        <i className="one">{isOffLine ? appText("离线") : cardState}</i>
      </span>
      <span className="act">{leftImage && <Picture name={leftImage} look={look} />}</span>
    </div>
  );
}
