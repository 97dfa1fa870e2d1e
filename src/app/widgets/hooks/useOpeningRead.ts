import { nothing } from "#app/base/nothing";
import type { Fields, HomeRecord } from "#app/base/records";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { useIsOpen } from "./useIsOpen";
import { useOpening } from "./useOpening";

/**
 * Asks a device for these keys when its view opens, if there are any. What it tells comes as a report; silence changes nothing,
 * and only `fail` hears of it, while the view is open.
 */
export function useOpeningRead(
  record: HomeRecord,
  keys: Fields | undefined,
  fail: (text: string) => void = nothing,
): void {
  const isOpen = useIsOpen();
  useOpening(() => {
    if (!keys) return;
    const { gatewayKey, deviceKey } = commandTarget(record);
    publishWithResult(gatewayKey, deviceKey, "read", keys, nothing, (text) => isOpen.current && fail(text));
  });
}
