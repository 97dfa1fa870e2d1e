import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { cameraState, vendorOf } from "./cameras/cameraState";
import { simulateMotion } from "./cameras/motion";
import type { Clock } from "./clock/Clock";
import { localTime } from "./clock/localTime";
import type { Accounts } from "./cloud/Accounts";
import type { Cloud } from "./cloud/Cloud";
import { pushSoundName } from "./cloud/userConfig";
import { onOffCommand } from "./devices/deviceKinds";
import type { KeyPress } from "./devices/KeyPress";
import type { IndoorStation } from "./door/IndoorStation";
import { ALL_DEVICES, type DemoHome } from "./home/DemoHome";
import type { InjectedFaults } from "./home/Home";
import type { Homes } from "./home/Homes";
import { backupsOf } from "./home/handleBackupCommand";
import { pressKey } from "./home/pressKey";
import { buildHouse } from "./house/buildHouse";
import { demoHouse } from "./house/demoHouse";
import { findTarget } from "./house/House";
import { largeHouse } from "./house/largeHouse";
import { newDevices } from "./house/newDevices";
import { showcaseHouse } from "./house/showcaseHouse";
import type { Broker } from "./network/Broker";
import type { GatewayLink } from "./network/GatewayLink";
import type { PushService } from "./network/PushService";
import type { ReportStream } from "./network/ReportStream";
import type { ServerReply, ServerRequest, Service } from "./network/server";

interface Parts {
  home: DemoHome;
  homes: Homes;
  cloud: Cloud;
  accounts: Accounts;
  broker: Broker;
  push: PushService;
  gateway: GatewayLink;
  /** HTTP server of the cloud. */
  rest: Service;
  reports: ReportStream;
  clock: Clock;
  station: IndoorStation;
}

const deviceOf = ({ home }: Parts, { device }: Fields) => {
  const target = findTarget(home.house, String(device));
  if (!target.device) throw new Error(`unknown device: "${device}"`);
  return { ...target, device: target.device };
};

const newKeys = new Set(Object.values(newDevices).map(({ deviceKey }) => deviceKey));

/** Adds faults to one device, which can be a new one, or to every device if `device` is omitted. */
function addFaults(parts: Parts, body: Fields, more: InjectedFaults): void {
  const { device = ALL_DEVICES } = body;
  const isKey = device === ALL_DEVICES || newKeys.has(device);
  const key = isKey ? device : deviceOf(parts, body).device.record.deviceKey;
  parts.home.faults.set(key, { ...parts.home.faults.get(key), ...more });
}

/**
 * Actions of the control endpoint, for tests and for people who try the app. `device` is a device's key, or the names
 * of its room and the device ("客厅吊灯"). `request` is the name or path of a request.
 */
const actions: Record<string, (parts: Parts, body: Fields) => unknown> = {
  /** {device, on?, function?, configuration?}: changes a device as if by hand. Returns its keys and complete state. */
  state(parts, { on, ...body }) {
    const { device, channel } = deviceOf(parts, body);
    const onOff = on !== undefined && onOffCommand(device.record.sn, on === true, channel);
    const changes = parts.home.write(device, onOff ? { ...body, function: onOff } : body);
    if (Object.keys(changes).length > 0) parts.home.report(device, changes);
    const { deviceKey, gatewayDeviceKey } = device.record;
    return { deviceKey, gatewayDeviceKey, ...device.state };
  },

  /** {device, function}: reports an event without changing the state: {ic_card: true} is a card, {button_id: 2} a key. */
  event(parts, { function: news, ...body }) {
    if (!isRecord(news)) throw new Error("`function` must be an object");
    parts.home.report(deviceOf(parts, body).device, { function: news });
  },

  /**
   * {device, key, screen?, state?, long?}: presses a panel's key, or sets the state of a contact that is wired to it.
   * {device, wave}: waves to the "left" or "right" in front of the panel. Runs the action of the key.
   */
  press({ home }, { device: name, ...press }) {
    const { device } = findTarget(home.house, String(name));
    if (!device || !pressKey(home, device, press as KeyPress))
      throw new Error(`"${name}" has no such key, screen or wave`);
  },

  /** {device, user}: unlocks a door as a user of its lock, by number or name. The door locks itself again. */
  unlock({ home }, { device: name, user }) {
    const lock = findTarget(home.house, String(name)).device;
    const users = recordsIn(lock?.state.function["user_no_list"]);
    const known = users.find(({ user_no, user_no_alias }) => sameId(user_no, user) || user_no_alias === user);
    if (!lock || !known) throw new Error(`unknown lock or user: "${name}", "${user}"`);
    home.simulateChange(lock, { unlocking: true, user_no: known["user_no"] });
    home.startLiveReadings(lock);
  },

  /**
   * {appliance, key, status?}: presses a key of an appliance's old remote ("空调", "制冷"). `status` overrides fields, if
   * the key sends a complete state. Pending attempts to learn a key succeed. With {} they fail, as if the signal was
   * garbled. See also `silence`, `refuse` and `rest`.
   */
  remote({ home: { appliances } }, { appliance, key, status }) {
    if (appliance === undefined) appliances.garble();
    else if (!appliances.press(String(appliance), String(key), status))
      throw new Error(`unknown appliance or key: "${appliance}", "${key}"`);
  },

  /** {}: returns the states of the old appliances, by name. */
  appliances: ({ home }) => Object.fromEntries(home.appliances.states),

  /** {device?, silent = true}: ignores commands, without a reply. */
  silence: (parts, { silent = true, ...body }) => addFaults(parts, body, { silent: silent === true }),

  /** {device?, errorCode}: rejects commands with this error code. 0 ends this. */
  refuse: (parts, { errorCode, ...body }) => addFaults(parts, body, { errorCode: Number(errorCode) }),

  /** {device?, ms}: delays commands and their replies. 0 ends this. */
  delay: (parts, { ms, ...body }) => addFaults(parts, body, { delay: Number(ms) }),

  /** {at?}: sets the clock for scenes, as to "2027-01-04 07:29:55". It continues from there. Returns its time. */
  clock({ clock }, { at }) {
    if (at !== undefined) {
      const time = new Date(String(at)).getTime();
      if (localTime(time) !== at) throw new Error(`invalid time: "${at}"`);
      clock.setTime(time);
    }
    return localTime(clock.time);
  },

  /** {}: returns the security zones, as the cloud stores them. */
  zones: ({ home }) => [...home.house.zones.values()],

  /** {device, offline = true}: takes a device or gateway offline, or online again. */
  offline(parts, { offline = true, ...body }) {
    const { device } = deviceOf(parts, body);
    device.record.offline = offline === true;
    parts.home.report(device, { offline: device.record.offline });
  },

  /** {running}: stops the broker, or starts it again on the same port. */
  broker: ({ broker }, { running }) => (running === true ? broker.start() : broker.close()),

  /** {}: changes all logins to the broker and closes all connections. */
  async brokerLogin({ accounts, broker }) {
    accounts.changeBrokerLogins();
    await broker.close();
    await broker.start();
  },

  /** {running}: stops the gateway in the home network, or starts it again. */
  gateway: ({ gateway }, { running }) => (running === true ? gateway.start() : gateway.close()),

  /** {running}: stops the cloud except for its broker, or starts it again. */
  cloud: ({ rest }, { running }) => (running === true ? rest.start() : rest.close()),

  /** {request, code?, headers?, body?, hang?, lost?, times?}: makes a request fail in this way. {request} ends this. */
  rest({ cloud }, { request, ...failure }) {
    if (typeof request !== "string") throw new Error("`request` is missing");
    if (Object.keys(failure).length > 0) cloud.failures.set(request, failure);
    else cloud.failures.delete(request);
  },

  /**
   * {ring?, answer?, hangUp?, busy?, silent?, stuck?}: rings at a door station, answers or hangs up at the indoor
   * station, rejects phones that want to watch, ignores all messages, or keeps the door closed (`false` ends this).
   * Returns the current activity and the received audio.
   */
  door({ station }, { ring, answer, hangUp, ...trouble }) {
    Object.assign(station.faults, trouble);
    if (ring !== undefined) station.ring(Number(ring));
    if (answer) station.answer();
    if (hangUp) station.end();
    return station.state;
  },

  /** {device, move?}: simulates motion. Returns whether the camera reports it, and its state at the vendor. */
  camera(parts, { move, ...body }) {
    const { device } = deviceOf(parts, body);
    if (!vendorOf(device)) throw new Error(`not a camera: "${body["device"]}"`);
    return { told: move === true && simulateMotion(parts.home, device), ...cameraState(device) };
  },

  /** {}: returns the router's settings. `silence`, `refuse` and `delay` with its gateway's name also apply to SSH. */
  router: ({ home }) => home.router.setup.settings,

  /** {host?, silent?}: makes a music host, or all, ignore all messages. Returns the state of each room, by name. */
  music({ home: { music } }, { host: name, silent }) {
    const hosts = music.all.filter(({ deviceId, deviceName }) => [deviceId, deviceName, undefined].includes(name));
    if (hosts.length === 0) throw new Error(`not a music host: "${name}"`);
    if (silent !== undefined) for (const host of hosts) host.isSilent = silent === true;
    const names = (queue: Fields[]) =>
      queue.map(({ songName, sectionName, title }) => songName ?? sectionName ?? title);
    return Object.fromEntries(
      music.rooms.map(({ plan, queue, state }) => [plan.roomName, { ...state, queue: names(queue) }]),
    );
  },

  /** {device}: returns a gateway's backups of its log and database. */
  backups: (parts, body) => backupsOf(deviceOf(parts, body).device),

  /** {}: ends all faults that `silence`, `refuse`, `delay`, `rest`, `music` and `door` have set. */
  calm({ home, cloud, station }) {
    station.faults = {};
    for (const host of home.music.all) host.isSilent = false;
    home.faults.clear();
    cloud.failures.clear();
  },

  /** {}: expires all access tokens, including those for the camera vendors. */
  expire: ({ accounts }) => accounts.expire(),

  /** {phone?}: returns the last SMS code, or `null` if there is no valid one. */
  smsCode: ({ accounts }, { phone = accounts.demo.phone }) => accounts.codeOf(String(phone)) ?? null,

  /** {devices?, show?}: replaces the house: this many devices, the showcase house, or the default one. */
  house({ home, homes }, { devices, show }) {
    home.alarmSystem.reset();
    home.appliances.reset();
    home.music.reset();
    homes.reset();
    home.house = buildHouse(show ? showcaseHouse : devices === undefined ? demoHouse : largeHouse(Number(devices)));
  },

  /** {topic, payload}: publishes a string as it is. `topic` doesn't contain the domain. */
  publish({ broker, accounts }, { topic, payload }) {
    broker.publish(`${accounts.demo.domain}/${topic}`, typeof payload === "string" ? payload : JSON.stringify(payload));
  },

  /** {cmd, data, …}: sends a notice of the cloud. */
  notice: ({ home }, { cmd, data, ...more }) => home.sendNotice(String(cmd), data, more),

  /** {title, content?, extras?}: notifies the user's phones and returns their number. {} only returns it. */
  push({ home, push, accounts }, { title, content = "", extras }) {
    const sound = pushSoundName(home.userConfig);
    const notification = { title: String(title), content: String(content), sound, extras };
    return push.notify(accounts.demo.domain, title === undefined ? undefined : notification);
  },

  /** {perSecond, devices}: makes that many devices report alternately. {} ends this and returns the number of reports. */
  reports({ reports }, { perSecond, devices }) {
    if (!perSecond) return reports.close();
    reports.start(Number(perSecond), Number(devices ?? 1));
  },

  /** {clear?}: returns the `commands` to devices and the `calls` to the cloud, oldest first. */
  log({ home, cloud }, { clear }) {
    const log = { commands: home.commands, calls: cloud.calls };
    if (clear) [home.commands, cloud.calls] = [[], []];
    return log;
  },
};

/** POST /<action> with a JSON body. */
export function controlEndpoint(parts: Parts) {
  return async ({ method, path, headers, body }: ServerRequest): Promise<ServerReply> => {
    // Browsers send the origin of a page, and this endpoint isn't for pages.
    if (method !== "POST" || headers["origin"]) return { status: 403, body: "only for programs, by POST" };
    const name = path.slice(1);
    if (!Object.hasOwn(actions, name)) return { status: 404, body: `actions: ${Object.keys(actions).join(", ")}` };
    if (!isRecord(body)) return { status: 400, body: "the body isn't a JSON object" };
    try {
      const result = await actions[name](parts, body);
      return { body: result === undefined ? {} : result };
    } catch (error) {
      return { status: 400, body: (error as Error).message };
    }
  };
}
