import type { DeviceRecord } from "#app/base/records";
import { findRecord, recordKey } from "#app/model/recordKey";
import { useRecordRevision } from "./useModel";

/** For a page that was opened with a device: its record as the home has it now, since a fresh load replaces them all. */
export function useLiveDevice(opened: DeviceRecord): DeviceRecord {
  const key = recordKey(opened);
  useRecordRevision(key);
  return (findRecord(key) as DeviceRecord | undefined) ?? opened;
}
