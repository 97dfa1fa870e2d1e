import { useState } from "react";
import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { isSocketOn } from "#app/catalogue/socketReading";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { useReadOnMount } from "#app/widgets/hooks/useReadOnMount";

/**
 * Requests the readings of a socket, and switches it. The selected state is shown immediately, until the next copy of
 * the record or an error, which is passed to `onError`.
 */
export function useSocket(data: DeviceRecord, onError?: (text: string) => void) {
  const [target, setTarget] = useState<{ isOn: boolean; copy: DeviceRecord }>();
  const [isBusy, setBusy] = useState(false);
  const isOn = target?.copy === data ? target.isOn : isSocketOn(data);

  useReadOnMount(data, data.attachInfo?.socket?.isWifi ? { action: "real_time_data" } : undefined, toastShow);

  const toggle = () => {
    setTarget({ isOn: !isOn, copy: data });
    setBusy(true);
    const done = (isOk: boolean) => {
      setBusy(false);
      if (!isOk) setTarget(undefined);
    };
    sendDeviceCommand(data, { switch_ch1: !isOn }, done, onError);
  };
  return { isOn, isBusy, toggle };
}
