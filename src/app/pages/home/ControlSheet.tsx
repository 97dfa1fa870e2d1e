import { type Ref, useContext, useImperativeHandle, useState } from "react";
import type { HomeRecord } from "../../base/records";
import { AppData } from "../../model/AppData";
import { recordKey } from "../../model/recordKey";
import { Covered } from "../../navigation/covered";
import type { Navigator } from "../../navigation/stack";
import { windowSize } from "../../platform/phone";
import { PopModal } from "../../widgets/PopModal";
import { useAppEvent, useBackKey } from "../../widgets/useAppEvent";
import { useModel } from "../../widgets/useModel";
import { editFromSheet } from "./cardTaps";

export interface SheetHandle {
  openSheet(record: HomeRecord): void;
  closeSheet(): void;
}

/** Whether the model has lost the record, or the device through which a meter is read. */
function isGone(record: HomeRecord): boolean {
  if ("vdeviceId" in record) return !AppData.vDeviceMap.has(String(record.vdeviceId));
  return !!record.deviceKey && !AppData.deviceMap.has(record.deviceKey);
}

/** The place of a screen's control sheet. It holds its own state, so that opening it doesn't repaint the cards. */
export function ControlSheet({ navigator, ref }: { navigator: Navigator; ref: Ref<SheetHandle> }) {
  const [sheet, setSheet] = useState<{ record: HomeRecord; width: number; height: number }>();
  const covered = useContext(Covered);
  const closeSheet = () => setSheet(undefined);
  const openSheet = (record: HomeRecord) => {
    const { width, height } = windowSize();
    setSheet({ record, width, height: 0.63 * height });
  };
  useImperativeHandle(ref, () => ({ openSheet, closeSheet }));
  // A room takes its channels along when it goes.
  useModel("device", "vdevice", "room");
  if (sheet && isGone(sheet.record)) closeSheet();
  useAppEvent("onPressNotification", closeSheet);
  useBackKey(() => {
    if (!sheet || covered) return false;
    closeSheet();
    return true;
  });
  const component = sheet?.record.attachInfo?.component;
  if (!sheet || !component) return null;
  const { record, width, height } = sheet;
  return (
    <PopModal
      key={recordKey(record)}
      visiable={!covered}
      data={record}
      detailView={component}
      width={width}
      height={height}
      navigator={navigator}
      cancelCallback={closeSheet}
      moreCallback={() => editFromSheet(record, { navigator, closeSheet })}
    />
  );
}
