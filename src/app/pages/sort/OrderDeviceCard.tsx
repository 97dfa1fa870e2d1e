import type { HomeRecord } from "../../base/records";
import { cardFace, stateKeyOf } from "../../catalogue/DataConvertCenter";
import { recordKey, recordOf } from "../../model/recordKey";
import { appText } from "../../translation/appText";
import { Picture } from "../../widgets/controls/Picture";
import { useDevice } from "../../widgets/hooks/useModel";
import { cardClasses, stateClasses } from "../card/cardClasses";

/** A device's card where it can only be moved; it still follows the device. */
export function OrderDeviceCard({ device, width }: { device: HomeRecord; width: number }) {
  const key = recordKey(device);
  // A fresh load replaces the record.
  const record = recordOf(key) ?? device;
  useDevice(key);
  useDevice(stateKeyOf(record));
  const { leftImage, look, switchState, cardState, isOffLine } = cardFace(record);
  return (
    <div className={cardClasses({ look, switchState, isOffLine })} style={{ width, height: width / 2 }}>
      <span className="txt">
        <b className="one">{record.alias}</b>
        <i className={stateClasses(cardState)}>{isOffLine ? appText("离线") : cardState}</i>
      </span>
      <span className="act">{leftImage && <Picture name={leftImage} look={look} />}</span>
    </div>
  );
}
