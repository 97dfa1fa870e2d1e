import { type Ref, useContext, useImperativeHandle, useState } from "react";
import type { HomeRecord } from "../../base/records";
import { AppData } from "../../model/AppData";
import { Covered } from "../../navigation/covered";
import type { Navigator } from "../../navigation/stack";
import { windowSize } from "../../platform/phone";
import { PopModal } from "../../widgets/PopModal";
import { useAppEvent, useBackKey } from "../../widgets/useAppEvent";
import { editFromSheet } from "./cardTaps";

export interface SheetHandle {
  openSheet(record: HomeRecord): void;
  closeSheet(): void;
}

/** Whether the model has lost the record. */
function isGone(record: HomeRecord, kind: "device" | "vdevice"): boolean {
  if (kind === "vdevice") return "vdeviceId" in record && !AppData.vDeviceMap.has(String(record.vdeviceId));
  return "deviceKey" in record && !!record.deviceKey && !AppData.deviceMap.has(record.deviceKey);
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
  useAppEvent("onPressNotification", closeSheet);
  useAppEvent("device", () => sheet && isGone(sheet.record, "device") && closeSheet());
  useAppEvent("vdevice", () => sheet && isGone(sheet.record, "vdevice") && closeSheet());
  useBackKey(() => {
    if (!sheet || covered) return false;
    closeSheet();
    return true;
  });
  const { record, width, height } = sheet ?? {};
  const component = record?.attachInfo?.component;
  if (!record || !component || !width || !height) return null;
  return (
    <PopModal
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
