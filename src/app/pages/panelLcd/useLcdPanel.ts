import type { DeviceRecord } from "../../base/records";
import { recordKey, recordOf } from "../../model/recordKey";
import { useDevice } from "../../widgets/hooks/useModel";

/** The panel as the home has it now: what is saved shows once the cloud has answered. */
export function useLcdPanel(opened: DeviceRecord): DeviceRecord {
  const key = recordKey(opened);
  useDevice(key);
  return (recordOf(key) as DeviceRecord | undefined) ?? opened;
}
