import type { DeviceRecord } from "#app/base/records";
import { findRecord, recordKey } from "#app/model/recordKey";
import { useRecordRevision } from "./useModel";

/** For a page opened with a device: returns its current record, because loading the home replaces all records. */
export function useLiveDevice(opened: DeviceRecord): DeviceRecord {
  const key = recordKey(opened);
  useRecordRevision(key);
  return (findRecord(key) as DeviceRecord | undefined) ?? opened;
}
