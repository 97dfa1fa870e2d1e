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

/** How long a device tries a network, and how long it then takes to reach its broker (ms). */
const JOINING = 2000;
const CONNECTING = 1000;

const MIN_PASSWORD = 8;

const isSocket = ({ sn }: Label): boolean => kindOf(sn)?.wifi === "WIFIPLUG";

function hotspotOf({ sn, deviceKey }: Label): Hotspot {
  const { wifiName = "VORNAKIT_GATEWAY_" } = wifiKindOf(convertSnToType(sn)) ?? {};
  return { cmd: "hotspot", ssid: wifiName + deviceKey, sn, deviceKey };
}

/** Whether a device can get into this network. An open one has no password. */
function canJoin(network: unknown): boolean {
  if (!isRecord(network)) return false;
  const { ssid, password = "" } = network;
  const isLongEnough = password === "" || String(password).length >= MIN_PASSWORD;
  return typeof ssid === "string" && ssid !== "" && isLongEnough;
}

/** New devices wait here to be told their network; `home` is the one where the control door makes trouble. */
export function startHotspots(port: number, home: Home, homes: Homes, accounts: Accounts): Promise<Listener> {
  /** By the name of their hotspot, all who have opened one. */
  const waiting = new Map<string, Label>();
  const joining = new Set<string>();

  /** One that is named has just been reset, wherever it stands. */
  function find(resetKey: unknown): Label[] {
    const key = String(resetKey ?? "");
    // Sockets come first, as what people most often begin with.
    const loose = [...homes.labels.values()]
      .filter(({ sn }) => needsNetwork(sn))
      .sort((a, b) => Number(isSocket(b)) - Number(isSocket(a)));
    // Who adds one that nobody has resets it first.
    const fresh = loose.filter(
      ({ deviceKey }) => deviceKey !== key && !(homes.networked.has(deviceKey) && homes.hold(deviceKey)),
    );
    const reset = [
      ...loose.filter(({ deviceKey }) => deviceKey === key),
      ...homes.among().flatMap((at) => at.find(key)?.record ?? []),
    ].find(({ sn }) => needsNetwork(String(sn)));
    return [...(reset ? [{ sn: String(reset.sn), deviceKey: key }] : []), ...fresh];
  }

  /** The homes that a device will be heard in, none when its broker doesn't let it in. */
  function homesOf({ sn }: Label, broker: unknown): Home[] {
    if (!kindOf(sn)?.wifi) return homes.among();
    const { brokerName, brokerPassword }: Fields = isRecord(broker) ? broker : {};
    const domain = accounts.domainOf(String(brokerName), String(brokerPassword));
    return domain === undefined ? [] : homes.among(domain);
  }

  function connect(reached: Home[], { deviceKey }: Label): void {
    for (const at of reached)
      at.later(CONNECTING, () => {
        const device = at.find(deviceKey);
        if (!device) return;
        device.record.offline = false;
        at.report(device, { offline: false });
      });
  }

  return listenUdpJson(port, ({ cmd, deviceKey, ssid, network, broker }, answer) => {
    if (cmd === "findHotspots") {
      for (const label of find(deviceKey)) {
        if (home.troubleOf(label.deviceKey).silent) continue;
        const hotspot = hotspotOf(label);
        waiting.set(hotspot.ssid, label);
        answer(hotspot);
      }
    }
    const label = waiting.get(String(ssid));
    // Phones say it again until they are answered.
    if (cmd !== "joinNetwork" || !label || joining.has(ssid) || home.troubleOf(label.deviceKey).silent) return;
    joining.add(ssid);
    home.later(JOINING, () => {
      joining.delete(ssid);
      const reached = homesOf(label, broker);
      const joined = canJoin(network) && reached.length > 0;
      answer({ cmd: "networkJoined", ssid, joined } satisfies NetworkJoined);
      if (!joined) return;
      homes.networked.add(label.deviceKey);
      connect(reached, label);
    });
  });
}
