import type { HomeRecord } from "#app/base/records";
import { isStateStale, stateKeyOf } from "#app/catalogue/DataConvertCenter";
import { deepCopy } from "#app/model/DataOperationTool";
import { findRecord, recordKey } from "#app/model/recordKey";
import { controlViews } from "#app/navigation/screenRegistries";
import type { Navigator } from "#app/navigation/stack";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import { ErrorBoundary, FailedView } from "#app/widgets/frames/ErrorBoundary";
import { useRecordRevision } from "#app/widgets/hooks/useModel";
import { PopModalHeader } from "./PopModalHeader";

interface PopModalProps {
  /** Height of the control view (px). */
  height: number;
  width: number;
  /** Name of the control view. */
  detailView: string;
  visiable: boolean;
  /** Record that the sheet was opened with. */
  data: HomeRecord;
  navigator: Navigator;
  cancelCallback(): void;
  moreCallback(): void;
}

/**
 * Bottom sheet with a device's control view. On each render the view gets a new copy of the record, which it may
 * change.
 */
export function PopModal({ height, width, detailView, visiable, data, ...callbacks }: PopModalProps) {
  const key = recordKey(data);
  const record = findRecord(key) ?? data;
  useRecordRevision(key);
  useRecordRevision(stateKeyOf(record));
  if (!visiable) return null;
  const ControlView = controlViews.get(detailView);
  const { cancelCallback, moreCallback } = callbacks;
  const style = { width, height: height * 1.085, borderRadius: `${height * 0.015}px ${height * 0.015}px 0 0` };
  return (
    <Overlay onGround={cancelCallback}>
      <div
        className={isStateStale(record) ? "sheet rises stale" : "sheet rises"}
        role="dialog"
        aria-modal
        aria-label={record.alias}
        style={style}
      >
        <PopModalHeader height={50} name={record.alias} exitCallback={cancelCallback} moreCallback={moreCallback} />
        <div className="place">
          <ErrorBoundary standIn={<FailedView />}>
            <ControlView {...callbacks} data={deepCopy(record)} height={height} width={width} />
          </ErrorBoundary>
        </div>
      </div>
    </Overlay>
  );
}
