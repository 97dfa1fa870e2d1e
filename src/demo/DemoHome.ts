import { isRecord, parseRecord } from "../app/base/parseJson";
import type { Fields } from "../app/base/records";
import { AlarmList } from "./cloud/AlarmList";
import type { Device } from "./devices/Device";
import { kindOf } from "./devices/deviceKinds";
import { writePlain } from "./devices/writePlain";
import type { House } from "./house/House";
import { either, inLanguage } from "./inLanguage";
import type { PushNotification } from "./PushService";

/** How a device misbehaves on purpose. */
export interface Trouble {
  silent?: boolean;
  errorCode?: number;
  delay?: number;
}

/** Under this key stands the trouble of all devices that have none of their own. */
export const EVERY_DEVICE = "";

const LOG_LENGTH = 2000;

const over = (state: Fields, changes: Fields): Fields => ({ ...state, ...changes });

/** How often a device reports that something moves (ms). */
const STEP = 500;

/** The home as it runs: it carries out commands and scenes, and tells the broker what happens. */
export class DemoHome {
  readonly troubles = new Map<string, Trouble>();
  readonly alarms = new AlarmList();
  /** The commands that came in, the last ones at least. */
  commands: Fields[] = [];
  /** Hears the reports too, without the broker. */
  hearer?: (topic: string, message: Fields) => void;
  readonly #timers = new Set<NodeJS.Timeout>();
  readonly #moving = new Set<Device>();

  constructor(
    public house: House,
    private readonly publish: (topic: string, message: Fields) => void,
    private readonly push: (notification: PushNotification) => void = () => {},
  ) {}

  /** Tells the phones what changed at the cloud; `data` holds the whole record. */
  notice(cmd: string, data: unknown, more: Fields = {}): void {
    this.publish("business/sync", { cmd, data, ...more });
  }

  /** What the gateway of a device says about it. */
  report({ record }: Device, fields: Fields): void {
    const { deviceKey, gatewayDeviceKey = deviceKey } = record;
    const [topic, message] = [`${gatewayDeviceKey}/${deviceKey}`, { deviceKey, ...fields }];
    this.publish(topic, message);
    this.hearer?.(topic, message);
  }

  /** Writes into a device, by whatever road, and returns what there is to report. */
  write(device: Device, given: Fields): Fields {
    const { state } = device;
    const changes: Fields = {};
    if (isRecord(given["function"])) {
      const { write = writePlain, keep = over, alarm } = kindOf(device.record.sn) ?? {};
      const before = alarm?.(state.function);
      changes["function"] = write(device, given["function"]);
      state.function = keep(state.function, changes["function"]);
      const reason = alarm?.(state.function);
      if (reason && !before) this.#soundAlarm(device, reason);
      this.#goOn(device);
    }
    if (isRecord(given["configuration"])) {
      changes["configuration"] = given["configuration"];
      state.configuration = { ...state.configuration, ...given["configuration"] };
    }
    return changes;
  }

  /** Without a type a notification leads to the messages. */
  #soundAlarm({ record: { deviceKey, roomId, alias } }: Device, reason: string): void {
    const { roomName = "" } = this.house.rooms.get(String(roomId)) ?? {};
    const content = either(`${roomName}${alias}：${reason}`, `${roomName} ${alias}: ${inLanguage(reason)}`);
    this.alarms.add(deviceKey, content);
    if (!this.alarms.isPaused(deviceKey)) this.push({ title: inLanguage("报警信息"), content });
  }

  /** Lets a device finish what a command has begun, and tell of it on the way. */
  #goOn(device: Device): void {
    const goOn = kindOf(device.record.sn)?.goOn;
    if (!goOn || this.#moving.has(device)) return;
    this.#moving.add(device);
    const step = () => {
      const changes = goOn(device);
      if (!changes) return void this.#moving.delete(device);
      device.state.function = { ...device.state.function, ...changes };
      if (this.isReachable(device)) this.report(device, { function: changes });
      this.later(STEP, step);
    };
    this.later(STEP, step);
  }

  #find(key: string): Device | undefined {
    return this.house.devices.get(key) ?? this.house.gateways.get(key);
  }

  troubleOf(deviceKey: string): Trouble {
    return this.troubles.get(deviceKey) ?? this.troubles.get(EVERY_DEVICE) ?? {};
  }

  isReachable({ record }: Device): boolean {
    return !record.offline && !this.house.gateways.get(record.gatewayDeviceKey ?? "")?.record.offline;
  }

  /** Takes a message from a phone; `topic` is what follows the domain. */
  receive(topic: string, payload: string): void {
    const [gatewayKey, deviceKey, last, ...rest] = topic.split("/");
    const command = parseRecord(payload);
    if (last !== "command" || rest.length > 0 || !command) return;
    this.commands.push({ topic, ...command });
    if (this.commands.length > LOG_LENGTH) this.commands.shift();

    const device = this.#find(deviceKey);
    if (!device || (device.record.gatewayDeviceKey ?? deviceKey) !== gatewayKey) return;
    const trouble = this.troubleOf(deviceKey);
    if (trouble.silent) return;
    this.later(trouble.delay ?? 0, () => {
      if (!this.isReachable(device)) return;
      const { sno } = command;
      if (trouble.errorCode) this.report(device, { sno, errorCode: trouble.errorCode });
      else this.report(device, { sno, errorCode: 0, ...this.#carryOut(device, command) });
    });
  }

  #carryOut(device: Device, command: Fields): Fields {
    // A question may come with placeholder values, which are not to be taken for orders.
    if (command["cmd"] !== "read") return this.write(device, command);
    const { deviceKey, swVersion } = device.record;
    const isGateway = this.house.gateways.has(deviceKey);
    return { ...device.state, ...(isGateway && { metadata: { softwareVersion: swVersion } }) };
  }

  /** Carries out the actions of a scene or linkage; each device reports what changed. */
  run(scene: Fields): void {
    for (const action of scene["actionList"] ?? []) {
      const device = this.#find(action["deviceKey"]);
      if (!device) continue;
      this.later(Number(action["delay"] ?? 0) * 1000, () => {
        if (this.isReachable(device)) this.report(device, this.write(device, action));
      });
    }
  }

  /** Acts now or after `ms`; what a peer sent can break the act, never the home. */
  later(ms: number, act: () => void): void {
    const guarded = () => {
      try {
        act();
      } catch (error) {
        console.error("Demo home:", error);
      }
    };
    if (!(ms > 0)) {
      guarded();
      return;
    }
    const timer = setTimeout(() => {
      this.#timers.delete(timer);
      guarded();
    }, ms);
    this.#timers.add(timer);
  }

  close(): void {
    for (const timer of this.#timers) clearTimeout(timer);
  }
}
