import { noop } from "#app/base/noop";
import type { Fields, HomeRecord } from "#app/base/records";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { useIsMounted } from "./useIsMounted";
import { useOnMount } from "./useOnMount";

/**
 * Reads the values of these keys, if given, from a device when its view opens. They arrive as a report. After a failure
 * nothing changes, and `fail` is called if the view is still open.
 */
export function useReadOnMount(
  record: HomeRecord,
  keys: Fields | undefined,
  fail: (text: string) => void = noop,
): void {
  const isOpen = useIsMounted();
  useOnMount(() => {
    if (!keys) return;
    const { gatewayKey, deviceKey } = commandTarget(record);
    publishWithResult(gatewayKey, deviceKey, "read", keys, noop, (text) => isOpen.current && fail(text));
  });
}
