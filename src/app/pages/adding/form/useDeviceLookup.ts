import { useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import type { DeviceCodeInfo } from "#app/catalogue/adding/deviceCode";
import { getDeviceInfo } from "#app/communication/requests/DeviceRequests";
import type { Fail } from "#app/communication/rest/Fetch";
import { failureText } from "#app/communication/rest/failureText";
import { appText } from "#app/translation/appText";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";
import { isTextFieldFocused } from "#app/widgets/inputs/isTextFieldFocused";
import { nameOfType } from "./nameOfType";

export interface Identity {
  sn: string;
  deviceKey: string;
}

/**
 * Returns the serial number and key of the device with a code: first from the code, then from the cloud. The reply also
 * sets the name, unless the user has entered one or is about to.
 */
export function useDeviceLookup(code: DeviceCodeInfo, rename: (update: (typed: string) => string) => void) {
  const [found, setFound] = useState<Identity>();
  const latestIdentity = useRef<Identity>(undefined);
  const isOpen = useIsMounted();

  const lookUp = (ok: (identity: Identity) => void, fail: Fail) =>
    getDeviceInfo(
      code,
      ({ sn = code.sn, deviceKey = code.deviceKey, typeName = "" }) => {
        if (!isOpen.current) return;
        const identity = { sn: String(sn ?? ""), deviceKey: String(deviceKey ?? "") };
        latestIdentity.current = identity;
        setFound(identity);
        if (!isTextFieldFocused()) rename((typed) => typed || nameOfType(String(typeName)));
        ok(identity);
      },
      (failure) => isOpen.current && fail(failure),
    );
  useOnMountBeforePaint(() => {
    lookUp(
      () => toastShow(appText("获取设备信息成功")),
      (failure) => toastShow(failureText(failure)),
    );
  });

  /** Requests the device again if it is still unknown. A device that replaces another one must be known. */
  const identify = (ok: (identity: Identity) => void, fail: Fail) =>
    latestIdentity.current?.deviceKey ? ok(latestIdentity.current) : lookUp(ok, fail);
  return { found, ...(found ?? { sn: code.sn ?? "", deviceKey: code.deviceKey ?? "" }), identify };
}
