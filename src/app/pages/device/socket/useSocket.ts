import { useEffect, useState } from "react";
import type { DeviceRecord } from "../../../base/records";
import { toastShow } from "../../../base/toast";
import { commandTarget } from "../../../catalogue/DataConvertCenter";
import { isSocketOn, socketForm } from "../../../catalogue/socketForms";
import { publishWithResult } from "../../../communication/command/Mqtt";
import { writeFunction } from "../../../widgets/controls/writeFunction";
import { useIsOpen } from "../../../widgets/hooks/useIsOpen";

/**
 * Asks a socket for its readings, and switches it. What was chosen shows at once, until the next copy of the record or a
 * failure, which `tell` gets.
 */
export function useSocket(data: DeviceRecord, tell?: (text: string) => void) {
  const isOpen = useIsOpen();
  const [wish, setWish] = useState<{ isOn: boolean; copy: DeviceRecord }>();
  const [isBusy, setBusy] = useState(false);
  const isOn = wish?.copy === data ? wish.isOn : isSocketOn(data);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asked once; what it tells comes as a report
  useEffect(() => {
    if (!socketForm(data.deviceType).isWifi) return;
    const { gatewayKey, deviceKey } = commandTarget(data);
    const fail = (text: string) => isOpen.current && toastShow(text);
    publishWithResult(gatewayKey, deviceKey, "read", { action: "real_time_data" }, () => {}, fail);
  }, []);

  const flip = () => {
    setWish({ isOn: !isOn, copy: data });
    setBusy(true);
    const done = (isOk: boolean) => {
      setBusy(false);
      if (!isOk) setWish(undefined);
    };
    writeFunction(data, { switch_ch1: !isOn }, done, tell);
  };
  return { isOn, isBusy, flip };
}
