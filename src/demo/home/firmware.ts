import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "../devices/Device";
import type { Home } from "./Home";

interface Firmware {
  promotionId: number;
  versionName: string;
}

/** Kinds with newer firmware than their devices have at first. */
const NEWEST = new Map<string, Firmware>([
  [DeviceType.TYPE_GRADUAL_DIMMING_LAMP, { promotionId: 1, versionName: "1.3.0" }],
  [DeviceType.TYPE_SOCKET_WIFI_10A, { promotionId: 2, versionName: "1.2.4" }],
  [DeviceType.TYPE_GATEWAY, { promotionId: 3, versionName: "1.4.0" }],
  [DeviceType.TYPE_ONE_PRESS_KEY_SINGLE_FIRE_WIRE, { promotionId: 4, versionName: "1.2.1" }],
  [DeviceType.TYPE_TWO_PRESS_KEY_SINGLE_FIRE_WIRE, { promotionId: 5, versionName: "1.2.1" }],
  [DeviceType.TYPE_THREE_PRESS_KEY_SINGLE_FIRE_WIRE, { promotionId: 6, versionName: "1.2.1" }],
]);

/** Returns the newest firmware for a serial number or type code. */
export const newestFor = (sn: Id | undefined): Firmware | undefined => NEWEST.get(convertSnToType(sn));

/** Duration of an installation (ms). */
const INSTALLATION_MS = 5000;

/** A device that is offline, doesn't respond or has an error at the end of the installation keeps its old firmware. */
function install(home: Home, device: Device, softwareVersion: string): void {
  const { deviceKey } = device.record;
  home.schedule(INSTALLATION_MS + (home.faultsOf(deviceKey).delay ?? 0), () => {
    const { silent, errorCode } = home.faultsOf(deviceKey);
    if (silent || errorCode || !home.isReachable(device) || home.find(deviceKey) !== device) return;
    device.record.swVersion = softwareVersion;
    home.report(device, { metadata: { softwareVersion } });
  });
}

/** A gateway upgrades itself and the devices behind it. */
function installAll(home: Home, gateway: Device, list: Fields[]): void {
  const gatewayKey = gateway.record.deviceKey;
  for (const { deviceKey, promotionId } of list) {
    const device = home.find(String(deviceKey));
    const newest = newestFor(device?.record.sn);
    const isOwn = device === gateway || device?.record.gatewayDeviceKey === gatewayKey;
    if (device && newest && isOwn && sameId(newest.promotionId, promotionId)) install(home, device, newest.versionName);
  }
}

/** Starts an upgrade, if the command requests one. Returns whether it does. */
export function startUpgrade(home: Home, device: Device, command: Fields): boolean {
  const { cmd, upgradeList, function: request } = command;
  if (cmd === "upgrade") {
    installAll(home, device, recordsIn(upgradeList));
    return true;
  }
  if (!isRecord(request) || request["action"] !== "upgrade") return false;
  const { versionName } = newestFor(device.record.sn) ?? {};
  if (versionName && versionName === request["version"]) install(home, device, versionName);
  return true;
}
