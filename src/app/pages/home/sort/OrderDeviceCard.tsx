import type { HomeRecord } from "#app/base/records";
import { cardContent, stateKeyOf } from "#app/catalogue/DataConvertCenter";
import { findRecord, recordKey } from "#app/model/recordKey";
import { cardClasses, stateClasses } from "#app/pages/home/card/cardClasses";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useRecordRevision } from "#app/widgets/hooks/useModel";

/** Card of a device that can only be dragged. It still shows the device's current state. */
export function OrderDeviceCard({ device, width }: { device: HomeRecord; width: number }) {
  const key = recordKey(device);
  // A load replaces the record object.
  const record = findRecord(key) ?? device;
  useRecordRevision(key);
  useRecordRevision(stateKeyOf(record));
  const { leftImage, look, switchState, cardState, isOffLine, isStale } = cardContent(record);
  return (
    <div className={cardClasses({ look, switchState, isOffLine, isStale })} style={{ width, height: width / 2 }}>
      <span className="txt">
        <b className="one">{record.alias}</b>
        <i className={stateClasses(cardState)}>{isOffLine ? appText("离线") : cardState}</i>
      </span>
      <span className="act">{leftImage && <Picture name={leftImage} look={look} />}</span>
    </div>
  );
}
