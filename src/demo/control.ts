import { isRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { cameraState, vendorOf } from "./cameras/cameraState";
import { simulateMotion } from "./cameras/motion";
import type { Clock } from "./clock/Clock";
import { localTime } from "./clock/localTime";
import type { Accounts } from "./cloud/Accounts";
import type { Cloud } from "./cloud/Cloud";
import { pushSound } from "./cloud/userConfig";
import { onOffCommand } from "./devices/deviceKinds";
import type { KeyPress } from "./devices/KeyPress";
import type { IndoorStation } from "./door/IndoorStation";
import { backupsOf } from "./home/backUp";
import { type DemoHome, EVERY_DEVICE } from "./home/DemoHome";
import type { InjectedFaults } from "./home/Home";
import type { Homes } from "./home/Homes";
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
import type { Answer, Call, Service } from "./network/server";

interface Parts {
  home: DemoHome;
  homes: Homes;
  cloud: Cloud;
  accounts: Accounts;
  broker: Broker;
  push: PushService;
  gateway: GatewayLink;
  /** Where the cloud is asked. */
  rest: Service;
  reports: ReportStream;
  clock: Clock;
  unit: IndoorStation;
}

const deviceOf = ({ home }: Parts, { device }: Fields) => {
  const target = findTarget(home.house, String(device));
  if (!target.device) throw new Error(`"${device}" is no device`);
  return { ...target, device: target.device };
};

const newKeys = new Set(Object.values(newDevices).map(({ deviceKey }) => deviceKey));

/** Adds to the trouble of one device, perhaps one still in its box, or without `device` of every device. */
function trouble(parts: Parts, body: Fields, more: InjectedFaults): void {
  const { device = EVERY_DEVICE } = body;
  const isKey = device === EVERY_DEVICE || newKeys.has(device);
  const key = isKey ? device : deviceOf(parts, body).device.record.deviceKey;
  parts.home.troubles.set(key, { ...parts.home.troubles.get(key), ...more });
}

/**
 * What tests, and people who try the app, can make happen. `device` is a device's key or the names of its room and of
 * itself ("客厅吊灯"), `request` a request's name or path.
 */
const actions: Record<string, (parts: Parts, body: Fields) => unknown> = {
  /** {device, on?, function?, configuration?}: as if switched at the wall; gives its keys and whole state. */
  state(parts, { on, ...body }) {
    const { device, channel } = deviceOf(parts, body);
    const turned = on !== undefined && onOffCommand(device.record.sn, on === true, channel);
    const changes = parts.home.write(device, turned ? { ...body, function: turned } : body);
    if (Object.keys(changes).length > 0) parts.home.report(device, changes);
    const { deviceKey, gatewayDeviceKey } = device.record;
    return { deviceKey, gatewayDeviceKey, ...device.state };
  },

  /** {device, function}: it tells of something that passes and stays as it is: {ic_card: true} is a card, {button_id: 2} a key. */
  event(parts, { function: news, ...body }) {
    if (!isRecord(news)) throw new Error("what happens?");
    parts.home.report(deviceOf(parts, body).device, { function: news });
  },

  /**
   * {device, key, screen?, state?, long?}: presses a panel's key, briefly or long, or brings a contact wired to it into a
   * state; {device, wave}: waves to the "left" or "right" before it. What the key is bound to happens.
   */
  press({ home }, { device: name, ...press }) {
    const { device } = findTarget(home.house, String(name));
    if (!device || !pressKey(home, device, press as KeyPress)) throw new Error(`nothing comes of that at "${name}"`);
  },

  /** {device, user}: somebody whom a lock knows, by number or name, opens the door; it locks itself again. */
  unlock({ home }, { device: name, user }) {
    const lock = findTarget(home.house, String(name)).device;
    const users = recordsIn(lock?.state.function["user_no_list"]);
    const known = users.find(({ user_no, user_no_alias }) => sameId(user_no, user) || user_no_alias === user);
    if (!lock || !known) throw new Error(`"${name}" doesn't know "${user}"`);
    home.happen(lock, { unlocking: true, user_no: known["user_no"] });
    home.attend(lock);
  },

  /**
   * {appliance, key, status?}: presses a key of an appliance's old remote ("空调", "制冷"), for a whole state also with
   * fields of it. Who is learning has learned it; {} comes over garbled. See `silence`, `refuse` and `rest`, too.
   */
  remote({ home: { appliances } }, { appliance, key, status }) {
    if (appliance === undefined) appliances.garble();
    else if (!appliances.press(String(appliance), String(key), status))
      throw new Error(`no "${key}" at "${appliance}"`);
  },

  /** {}: what the old appliances do, by name. */
  appliances: ({ home }) => Object.fromEntries(home.appliances.states),

  /** {device?, silent = true}: commands get no answer and do nothing. */
  silence: (parts, { silent = true, ...body }) => trouble(parts, body, { silent: silent === true }),

  /** {device?, errorCode}: commands are answered with this code and do nothing; 0 ends it. */
  refuse: (parts, { errorCode, ...body }) => trouble(parts, body, { errorCode: Number(errorCode) }),

  /** {device?, ms}: commands are carried out and answered this much later; 0 ends it. */
  delay: (parts, { ms, ...body }) => trouble(parts, body, { delay: Number(ms) }),

  /** {at?}: turns the clock by which scenes run, as to "2027-01-04 07:29:55", from where it runs on; gives what it shows. */
  clock({ clock }, { at }) {
    if (at !== undefined) {
      const time = new Date(String(at)).getTime();
      if (localTime(time) !== at) throw new Error(`"${at}" is no time`);
      clock.turn(time);
    }
    return localTime(clock.time);
  },

  /** {}: the security zones, as the cloud holds them. */
  zones: ({ home }) => [...home.house.zones.values()],

  /** {device, offline = true}: takes a device or gateway off the net, or brings it back. */
  offline(parts, { offline = true, ...body }) {
    const { device } = deviceOf(parts, body);
    device.record.offline = offline === true;
    parts.home.report(device, { offline: device.record.offline });
  },

  /** {running}: stops the broker, or starts it again on the same port. */
  broker: ({ broker }, { running }) => (running === true ? broker.start() : broker.close()),

  /** {}: changes all logins to the broker and sends away who is there. */
  async brokerLogin({ accounts, broker }) {
    accounts.changeBrokerLogins();
    await broker.close();
    await broker.start();
  },

  /** {running}: pulls the plug of the gateway on the home's network, or puts it back. */
  gateway: ({ gateway }, { running }) => (running === true ? gateway.start() : gateway.close()),

  /** {running}: takes the cloud, but for its broker, off the net, or brings it back. */
  cloud: ({ rest }, { running }) => (running === true ? rest.start() : rest.close()),

  /** {request, code?, headers?, body?, hang?, lost?, times?}: how a request is answered from now on; {request} ends it. */
  rest({ cloud }, { request, ...failure }) {
    if (typeof request !== "string") throw new Error("which request?");
    if (Object.keys(failure).length > 0) cloud.failures.set(request, failure);
    else cloud.failures.delete(request);
  },

  /**
   * {ring?, answer?, hangUp?, busy?, silent?, stuck?}: somebody rings at a station, answers at the indoor unit itself
   * or hangs up there; it has no time for who wants to look outside, hears and says nothing, can't open the door (`false`
   * ends it). Gives what it does, and what it has heard.
   */
  door({ unit }, { ring, answer, hangUp, ...trouble }) {
    Object.assign(unit.trouble, trouble);
    if (ring !== undefined) unit.ring(Number(ring));
    if (answer) unit.answer();
    if (hangUp) unit.end();
    return unit.state;
  },

  /** {device, move?}: somebody moves before a camera; gives whether it tells of that, and what its maker knows of it. */
  camera(parts, { move, ...body }) {
    const { device } = deviceOf(parts, body);
    if (!vendorOf(device)) throw new Error(`"${body["device"]}" is no camera`);
    return { told: move === true && simulateMotion(parts.home, device), ...cameraState(device) };
  },

  /** {}: what is set on the router. It can be silenced, refuse, or be slow by its gateway's name, also by SSH. */
  router: ({ home }) => home.router.setup.kept,

  /** {host?, silent?}: makes a music host, or all, hear and say nothing; gives what each room does, by its name. */
  music({ home: { music } }, { host: name, silent }) {
    const hosts = music.all.filter(({ deviceId, deviceName }) => [deviceId, deviceName, undefined].includes(name));
    if (hosts.length === 0) throw new Error(`"${name}" is no music host`);
    if (silent !== undefined) for (const host of hosts) host.isSilent = silent === true;
    const names = (queue: Fields[]) =>
      queue.map(({ songName, sectionName, title }) => songName ?? sectionName ?? title);
    return Object.fromEntries(
      music.rooms.map(({ plan, queue, state }) => [plan.roomName, { ...state, queue: names(queue) }]),
    );
  },

  /** {device}: what a gateway has put by of its log and database. */
  backups: (parts, body) => backupsOf(deviceOf(parts, body).device),

  /** {}: ends all that silence, refuse, delay, rest, a silent music host and the door's troubles began. */
  calm({ home, cloud, unit }) {
    unit.trouble = {};
    for (const host of home.music.all) host.isSilent = false;
    home.troubles.clear();
    cloud.failures.clear();
  },

  /** {}: all access tokens given out so far expire, also those for the makers of cameras. */
  expire: ({ accounts }) => accounts.expire(),

  /** {phone?}: the SMS code that was sent last; null when there is none that counts. */
  smsCode: ({ accounts }, { phone = accounts.demo.phone }) => accounts.codeOf(String(phone)) ?? null,

  /** {devices?, show?}: moves into a house with this many devices, or with every kind of them, or back into the usual one. */
  house({ home, homes }, { devices, show }) {
    home.guard.reset();
    home.appliances.reset();
    home.music.reset();
    homes.reset();
    home.house = buildHouse(show ? showcaseHouse : devices === undefined ? demoHouse : largeHouse(Number(devices)));
  },

  /** {topic, payload}: publishes a text as it is; the topic goes without the domain. */
  publish({ broker, accounts }, { topic, payload }) {
    broker.publish(`${accounts.demo.domain}/${topic}`, typeof payload === "string" ? payload : JSON.stringify(payload));
  },

  /** {cmd, data, …}: sends a business notice. */
  notice: ({ home }, { cmd, data, ...more }) => home.notice(String(cmd), data, more),

  /** {title, content?, extras?}: notifies the user's phones, with the sound chosen; {} only gives how many there are. */
  push({ home, push, accounts }, { title, content = "", extras }) {
    const sound = pushSound(home.userConfig);
    const notification = { title: String(title), content: String(content), sound, extras };
    return push.notify(accounts.demo.domain, title === undefined ? undefined : notification);
  },

  /** {perSecond, devices}: lets that many devices report by turns; {} ends it and gives how many reports were sent. */
  reports({ reports }, { perSecond, devices }) {
    if (!perSecond) return reports.close();
    reports.start(Number(perSecond), Number(devices ?? 1));
  },

  /** {clear?}: the `commands` that devices got and the `calls` that the cloud got, oldest first. */
  log({ home, cloud }, { clear }) {
    const log = { commands: home.commands, calls: cloud.calls };
    if (clear) [home.commands, cloud.calls] = [[], []];
    return log;
  },
};

/** POST /<action> with a JSON body. */
export function controlDoor(parts: Parts) {
  return async ({ method, path, headers, body }: Call): Promise<Answer> => {
    // A page in a browser names its origin; this door is not for pages.
    if (method !== "POST" || headers["origin"]) return { status: 403, body: "only for programs, by POST" };
    const name = path.slice(1);
    if (!Object.hasOwn(actions, name)) return { status: 404, body: `actions: ${Object.keys(actions).join(", ")}` };
    if (!isRecord(body)) return { status: 400, body: "the body is no JSON record" };
    try {
      const result = await actions[name](parts, body);
      return { body: result === undefined ? {} : result };
    } catch (error) {
      return { status: 400, body: (error as Error).message };
    }
  };
}
