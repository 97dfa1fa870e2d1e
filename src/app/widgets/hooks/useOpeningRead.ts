import { useEffect } from "react";
import type { Fields, HomeRecord } from "../../base/records";
import { commandTarget } from "../../catalogue/DataConvertCenter";
import { publishWithResult } from "../../communication/command/Mqtt";

const nothing = () => {};

/** Asks a device for these keys when its view opens. What it tells comes as a report; silence changes nothing, and only `fail` hears of it. */
export function useOpeningRead(record: HomeRecord, keys: Fields, fail: (text: string) => void = nothing): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked once
  useEffect(() => {
    const { gatewayKey, deviceKey } = commandTarget(record);
    publishWithResult(gatewayKey, deviceKey, "read", keys, nothing, fail);
  }, []);
}
