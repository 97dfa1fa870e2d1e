import { noop } from "#app/base/noop";
import type { Fields, HomeRecord } from "#app/base/records";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { useIsMounted } from "./useIsMounted";
import { useOnMount } from "./useOnMount";

/**
 * Asks a device for these keys when its view opens, if there are any. What it tells comes as a report; silence changes nothing,
 * and only `fail` hears of it, while the view is open.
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
