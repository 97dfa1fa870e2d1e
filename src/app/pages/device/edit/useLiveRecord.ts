import { useRef } from "react";
import { DeviceType } from "../../../base/DeviceType";
import type { HomeRecord } from "../../../base/records";
import type { EditedRecord } from "../../../catalogue/editedKinds";
import { recordKey, recordOf } from "../../../model/recordKey";
import { useDevice, useModel } from "../../../widgets/hooks/useModel";

/** A rail-mounted meter is edited as the device that it is. */
const keyOf = (record: HomeRecord): string =>
  record.deviceType === DeviceType.TYPE_GUIDEWAY_AMMETER
    ? `d:${(record as EditedRecord).deviceKey}`
    : recordKey(record);

/** The record as the model has it now, since a fresh load replaces them all; as it was last when it has left the model. */
export function useLiveRecord(opened: HomeRecord): HomeRecord {
  const last = useRef(opened);
  const key = keyOf(opened);
  useDevice(key);
  // The names of its room and its gateway are shown as well.
  useModel("room", "intercom");
  last.current = recordOf(key) ?? last.current;
  return last.current;
}
