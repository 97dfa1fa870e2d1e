import type { Fields } from "#app/base/records";
import type { Home } from "../home/Home";
import { findDevice } from "./find";

/** Sends a master's complete list of virtual devices to the phones, whatever has changed in it. */
export function sendChannelNotice(home: Home, cmd: string, masterDeviceKey: string): void {
  const { vdeviceList = [] } = findDevice(home.house, masterDeviceKey).record;
  home.sendNotice(cmd, { masterDeviceKey, vdeviceList });
}

/** Sends the current data of a device, gateway, channel or scene to the phones. */
export function sendUpdateNotice(home: Home, record: Fields): void {
  const { deviceKey, masterDeviceKey } = record;
  if ("sceneId" in record) home.sendNotice("updateScene", record);
  else if ("vdeviceId" in record) sendChannelNotice(home, "updateVdevice", masterDeviceKey);
  else
    home.sendNotice(
      home.house.devices.has(deviceKey) ? "updateDevice" : "updateGateway",
      findDevice(home.house, deviceKey),
    );
}
