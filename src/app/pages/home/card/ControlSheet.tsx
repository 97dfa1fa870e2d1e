import { type Ref, useImperativeHandle, useState } from "react";
import type { HomeRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { findMeter } from "#app/model/meters";
import { recordKey } from "#app/model/recordKey";
import type { Navigator } from "#app/navigation/stack";
import { windowSize } from "#app/platform/phone";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { editFromSheet } from "./cardTaps";
import { PopModal } from "./PopModal";

export interface SheetHandle {
  openSheet(record: HomeRecord): void;
  closeSheet(): void;
}

/** Whether the record, or the device through which a meter is read, was deleted. */
function isDeleted(record: HomeRecord): boolean {
  if ("vdeviceId" in record) return !AppData.vDeviceMap.has(String(record.vdeviceId));
  if ("meterNo" in record && !findMeter(record)) return true;
  return !!record.deviceKey && !AppData.deviceMap.has(record.deviceKey);
}

/** Whether the phone was rotated since the sheet was opened. Ignores the height, which the keyboard also changes. */
function isRotated({ width, framed }: ReturnType<typeof windowSize>): boolean {
  const current = windowSize();
  return current.width !== width || current.framed !== framed;
}

/**
 * The bottom sheet for a device's control view. It has its own state, so that opening it doesn't re-render the cards.
 */
export function ControlSheet({ navigator, ref }: { navigator: Navigator; ref: Ref<SheetHandle> }) {
  const [sheet, setSheet] = useState<{ record: HomeRecord; window: ReturnType<typeof windowSize> }>();
  const closeSheet = () => setSheet(undefined);
  const openSheet = (record: HomeRecord) => setSheet({ record, window: windowSize() });
  useImperativeHandle(ref, () => ({ openSheet, closeSheet }));
  // Deleting a room also deletes its channels.
  useModelEvents("device", "vdevice", "room");
  if (sheet && isDeleted(sheet.record)) closeSheet();
  else if (sheet && isRotated(sheet.window)) openSheet(sheet.record);
  useAppEvent("onPressNotification", closeSheet);
  useLeaveGuard(sheet && closeSheet);
  const component = sheet?.record.attachInfo?.component;
  if (!sheet || !component) return null;
  const { record, window } = sheet;
  return (
    <PopModal
      key={recordKey(record)}
      visiable
      data={record}
      detailView={component}
      width={window.width}
      height={0.63 * window.height}
      navigator={navigator}
      cancelCallback={closeSheet}
      moreCallback={() => editFromSheet(record, { navigator, closeSheet })}
    />
  );
}
