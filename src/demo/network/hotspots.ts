import { convertSnToType } from "#app/base/DeviceType";
import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { wifiKindOf } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import type { Hotspot, NetworkJoined } from "#app/platform/hotspots";
import type { Accounts } from "../cloud/Accounts";
import { kindOf } from "../devices/deviceKinds";
import { needsNetwork } from "../devices/needsNetwork";
import type { Home } from "../home/Home";
import type { Homes } from "../home/Homes";
import type { Label } from "../house/newDevices";
import { type Listener, listenUdpJson } from "./datagrams";

/** How long a device takes to join a network, and then to connect to its broker (ms). */
const JOIN_MS = 2000;
const CONNECT_MS = 1000;

const MIN_PASSWORD = 8;

const isSocket = ({ sn }: Label): boolean => kindOf(sn)?.wifi === "WIFIPLUG";

function hotspotOf({ sn, deviceKey }: Label): Hotspot {
  const { wifiName = "VORNAKIT_GATEWAY_" } = wifiKindOf(convertSnToType(sn)) ?? {};
  return { cmd: "hotspot", ssid: wifiName + deviceKey, sn, deviceKey };
}

/** Whether a device can join this network. An open network has no password. */
function canJoin(network: unknown): boolean {
  if (!isRecord(network)) return false;
  const { ssid, password = "" } = network;
  const isLongEnough = password === "" || String(password).length >= MIN_PASSWORD;
  return typeof ssid === "string" && ssid !== "" && isLongEnough;
}

/** Simulates the hotspots of devices that wait for the home's Wi-Fi credentials. `home` has the injected faults. */
export function startHotspots(port: number, home: Home, homes: Homes, accounts: Accounts): Promise<Listener> {
  /** Devices that have opened a hotspot, by its name. */
  const waiting = new Map<string, Label>();
  const joining = new Set<string>();

  /** Returns the devices that have a hotspot. The one with `resetKey` was just reset and may be in a house. */
  function find(resetKey: unknown): Label[] {
    const key = String(resetKey ?? "");
    // Sockets come first, because most users start with one.
    const candidates = [...homes.labels.values()]
      .filter(({ sn }) => needsNetwork(sn))
      .sort((a, b) => Number(isSocket(b)) - Number(isSocket(a)));
    // Devices that have joined the network but are in no home have a hotspot again, because users reset them first.
    const available = candidates.filter(
      ({ deviceKey }) => deviceKey !== key && !(homes.networked.has(deviceKey) && homes.hold(deviceKey)),
    );
    const reset = [
      ...candidates.filter(({ deviceKey }) => deviceKey === key),
      ...homes.among().flatMap((at) => at.find(key)?.record ?? []),
    ].find(({ sn }) => needsNetwork(String(sn)));
    return [...(reset ? [{ sn: String(reset.sn), deviceKey: key }] : []), ...available];
  }

  /** Returns the homes that receive the device's reports, or none if the broker rejects its login. */
  function homesOf({ sn }: Label, broker: unknown): Home[] {
    if (!kindOf(sn)?.wifi) return homes.among();
    const { brokerName, brokerPassword }: Fields = isRecord(broker) ? broker : {};
    const domain = accounts.domainOf(String(brokerName), String(brokerPassword));
    return domain === undefined ? [] : homes.among(domain);
  }

  function connect(targetHomes: Home[], { deviceKey }: Label): void {
    for (const at of targetHomes)
      at.schedule(CONNECT_MS, () => {
        const device = at.find(deviceKey);
        if (!device) return;
        device.record.offline = false;
        at.report(device, { offline: false });
      });
  }

  return listenUdpJson(port, ({ cmd, deviceKey, ssid, network, broker }, answer) => {
    if (cmd === "findHotspots") {
      for (const label of find(deviceKey)) {
        if (home.faultsOf(label.deviceKey).silent) continue;
        const hotspot = hotspotOf(label);
        waiting.set(hotspot.ssid, label);
        answer(hotspot);
      }
    }
    const label = waiting.get(String(ssid));
    // Phones repeat this request until they get a reply.
    if (cmd !== "joinNetwork" || !label || joining.has(ssid) || home.faultsOf(label.deviceKey).silent) return;
    joining.add(ssid);
    home.schedule(JOIN_MS, () => {
      joining.delete(ssid);
      const targetHomes = homesOf(label, broker);
      const joined = canJoin(network) && targetHomes.length > 0;
      answer({ cmd: "networkJoined", ssid, joined } satisfies NetworkJoined);
      if (!joined) return;
      homes.networked.add(label.deviceKey);
      connect(targetHomes, label);
    });
  });
}
