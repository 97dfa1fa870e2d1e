import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { controlPower } from "#app/communication/requests/FetchByAccount";
import { recordRevision } from "#app/model/recordChanges";
import { appText } from "#app/translation/appText";
import { useDragFreeze } from "#app/widgets/hooks/useDragFreeze";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { railReading } from "./railReading";
import { SwitchConfirmation } from "./SwitchConfirmation";

/**
 * Returns the switch of a meter, which is switched by the cloud. It changes immediately, and is reset if the user
 * cancels or the request fails. The confirmed value is sent, whatever the meter has reported in the meantime.
 */
export function useMeterSwitch(record: DeviceRecord) {
  const { switch_ch1 = true } = railReading(record);
  // Includes notices that repeat the same values.
  const notices = recordRevision(`m:${record.deviceKey}`) + recordRevision(`d:${record.deviceKey}`);
  const { draggedValue, drag, release, drop } = useDragFreeze<boolean, DeviceRecord>(record, notices);
  const [requested, setRequested] = useState<boolean>();
  const { sendRequest, loadingOverlay } = useRequest();
  const isOn = draggedValue ?? Boolean(switch_ch1);

  const switchMeter = (next: boolean) => {
    setRequested(undefined);
    const request = { deviceKey: record.deviceKey, serverCommand: "write_switch", switch_ch1: next };
    sendRequest({
      // Only `isError: false` means that the meter has switched.
      send: (ok, fail) =>
        controlPower(request, (reply) => (reply.isError === false ? ok(reply) : fail(appText("失败，请重试"))), fail),
      done: () => release(next),
      failed: () => drop(next),
    });
  };
  const toggle = () => {
    drag(!isOn);
    setRequested(!isOn);
  };
  const cancel = () => {
    drop(requested!);
    setRequested(undefined);
  };
  const layers = (
    <>
      <SwitchConfirmation requested={requested} confirm={switchMeter} cancel={cancel} />
      {loadingOverlay}
    </>
  );
  return { isOn, toggle, layers };
}
