import { addListener } from "#app/base/events";
import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { isHotspotOf } from "#app/catalogue/adding/setupKind";
import { BleTimeOut, startSearchBleDevice } from "#app/communication/command/Mqtt";
import { getWifiName } from "#app/platform/hotspots";

/** Callbacks of a search: only one of them is called, once, and none after the search was stopped. */
interface Outcome {
  found(id: string): void;
  missed(): void;
}

/**
 * Makes a gateway search for a Bluetooth socket. Returns a function that stops the search. The first socket that any
 * gateway reports is used.
 */
export function searchSocket(gatewayKey: string, { found, missed }: Outcome): () => void {
  const stop = () => {
    clearTimeout(timer);
    listener.remove();
  };
  const listener = addListener("bleSocketGateway", (socket) => {
    stop();
    found(String(socket["aid"] || ""));
  });
  const timer = setTimeout(() => {
    stop();
    missed();
  }, BleTimeOut * 1000);
  startSearchBleDevice(gatewayKey);
  return stop;
}

const RETRY_INTERVAL_MS = 5000;
const SEARCH_TIMEOUT_MS = 11_000;

/**
 * Searches for the hotspot of a Wi-Fi device, whose name ends with the device's key. Returns a function that stops the
 * search.
 */
export function searchHotspot(kind: ScanningDeviceDescriptor, { found, missed }: Outcome): () => void {
  const { wifiName = "", isContains = false } = kind;
  let cancelRequest = () => {};
  const searchOnce = () => {
    cancelRequest();
    const onName = (name: string) => {
      if (!name) return;
      stop();
      found(name.replace(wifiName, ""));
    };
    cancelRequest = getWifiName(wifiName, isContains, onName, (hotspot) => isHotspotOf(kind, hotspot));
  };
  const stop = () => {
    clearInterval(interval);
    clearTimeout(timeout);
    cancelRequest();
  };
  const interval = setInterval(searchOnce, RETRY_INTERVAL_MS);
  const timeout = setTimeout(() => {
    stop();
    missed();
  }, SEARCH_TIMEOUT_MS);
  searchOnce();
  return stop;
}
