import { convertSnToType } from "#app/base/DeviceType";
import type { Device } from "../devices/Device";
import { newDevices } from "../house/newDevices";
import type { Home } from "./Home";

const SEARCH_MS = 3000;

/** Searches for new sockets. Only Bluetooth gateways can do that. */
export function searchSockets(home: Home, gateway: Device): void {
  if (convertSnToType(gateway.record.sn) !== "blueToothGateway") return;
  home.schedule(SEARCH_MS, () => {
    const bleDevices = [newDevices.socketBle10A, newDevices.socketBle16A]
      .filter(({ deviceKey }) => !home.house.devices.has(deviceKey))
      .map(({ aid }) => ({ aid }));
    home.report(gateway, { cmd: "reportSearchResult", errorCode: 0, data: { bleDevices } });
  });
}
