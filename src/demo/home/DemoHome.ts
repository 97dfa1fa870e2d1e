import { isRecord, parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { AlarmList } from "../cloud/AlarmList";
import { activeAlerts } from "../cloud/activeAlerts";
import { updateRailMeter } from "../cloud/meter";
import { pushSoundName } from "../cloud/userConfig";
import { Appliances } from "../devices/appliances";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";
import { updateReadings } from "../devices/updateReadings";
import { writtenValues } from "../devices/writtenValues";
import type { House } from "../house/House";
import { inCurrentLanguage, inLanguage } from "../language/inLanguage";
import { MusicHosts } from "../music/MusicHosts";
import { reportActiveRooms } from "../music/reportActiveRooms";
import type { PushNotification } from "../network/PushService";
import { Router } from "../router/Router";
import { AlarmSystem } from "./AlarmSystem";
import { startUpgrade } from "./firmware";
import type { Home, InjectedFaults } from "./Home";
import { handleBackupCommand } from "./handleBackupCommand";
import { LinkageRunner } from "./LinkageRunner";
import { runScene } from "./runScene";
import { runSensorLinkage } from "./runSensorLinkage";
import { searchSockets } from "./searchSockets";

/** Key in `faults` for the faults of all devices without a separate entry. */
export const ALL_DEVICES = "";

/** Topic for the cloud's notices. */
export const NOTICE_TOPIC = "business/sync";

const LOG_LENGTH = 2000;

/** Time between the reports of a changing device (ms), unless its kind specifies a longer one. */
const REPORT_INTERVAL_MS = 500;

/** The running home: executes commands and scenes, and sends reports and notices to the broker. */
export class DemoHome implements Home {
  readonly userConfig = new Map<string, string>();
  readonly faults = new Map<string, InjectedFaults>();
  readonly alarms = new AlarmList();
  readonly linkages = new LinkageRunner(this);
  readonly alarmSystem = new AlarmSystem(this);
  readonly router = new Router(this, (topic, message) => this.publish(topic, message));
  /** The last `LOG_LENGTH` commands. */
  commands: Fields[] = [];
  /** Also receives the reports and notices, without the broker. */
  onMessage?: (topic: string, message: Fields) => void;
  readonly #timers = new Set<NodeJS.Timeout>();
  readonly #moving = new Set<Device>();

  constructor(
    public house: House,
    private readonly publish: (topic: string, message: Fields) => void,
    private readonly push: (notification: PushNotification) => void = () => {},
    readonly now: () => number = () => Date.now(),
    readonly appliances = new Appliances(),
    readonly music = new MusicHosts(),
  ) {
    music.listeners.add((notice, host) => reportActiveRooms(this, notice, host));
  }

  sendNotice(cmd: string, data: unknown, more: Fields = {}): void {
    const message = { cmd, data, ...more };
    this.publish(NOTICE_TOPIC, message);
    this.onMessage?.(NOTICE_TOPIC, message);
  }

  report(device: Device, fields: Fields): void {
    const { deviceKey, gatewayDeviceKey = deviceKey } = device.record;
    const [topic, message] = [`${gatewayDeviceKey}/${deviceKey}`, { deviceKey, ...fields }];
    this.publish(topic, message);
    this.onMessage?.(topic, message);
    updateRailMeter(this, device);
    const before = device.lastReport;
    device.lastReport = device.state.function;
    this.schedule(0, () => this.linkages.handleReport(device, before, fields));
    this.schedule(0, () => this.alarmSystem.handleReport(device, fields));
    // A reply to a phone reports nothing new.
    if (fields["sno"] === undefined) this.schedule(0, () => runSensorLinkage(this, device, before));
  }

  write(device: Device, given: Fields): Fields {
    const { write = writtenValues, configure, afterWrite } = kindOf(device.record.sn) ?? {};
    const { function: newState, configuration } = given;
    const changes: Fields = {};
    if (isRecord(configuration)) Object.assign(changes, configure?.(configuration, device) ?? { configuration });
    if (isRecord(newState)) changes["function"] = { ...changes["function"], ...write(device, newState) };
    this.#change(device, changes);
    if (!isRecord(newState)) return changes;
    afterWrite?.(this, device, newState);
    this.startLiveReadings(device);
    return changes;
  }

  #change(device: Device, changes: Fields): void {
    const { state } = device;
    const mergeFields = (old: Fields, changes: Fields) => ({ ...old, ...changes });
    const { mergeFunction = mergeFields, mergeConfiguration = mergeFields } = kindOf(device.record.sn) ?? {};
    this.notifyNewAlerts(device, () => {
      state.function = mergeFunction(state.function, changes["function"] ?? {});
      if (changes["configuration"])
        state.configuration = mergeConfiguration(state.configuration, changes["configuration"]);
    });
  }

  simulateChange(device: Device, changes: Fields): void {
    this.#change(device, { function: changes });
    this.report(device, { function: changes });
  }

  startLiveReadings(device: Device): void {
    device.load?.markWatched();
    updateReadings(device);
    this.#continueChanges(device);
  }

  notifyNewAlerts(device: Device, change: () => void): void {
    const before = activeAlerts(device);
    change();
    for (const [text, title] of activeAlerts(device)) if (!before.has(text)) this.notifyUser(device, title, text);
  }

  addMessage({ record }: Device, text: string, remark?: string, time?: string): string {
    const { deviceKey, roomId, alias } = record;
    const { roomName = "" } = this.house.rooms.get(String(roomId)) ?? {};
    const content = inCurrentLanguage(`${roomName}${alias}：${text}`, `${roomName} ${alias}: ${inLanguage(text)}`);
    this.alarms.add(deviceKey, content, remark, time);
    return content;
  }

  notifyUser(
    device: Device,
    title: string,
    text: string,
    { remark, extras }: { remark?: string; extras?: Fields } = {},
  ): void {
    const content = this.addMessage(device, text, remark);
    if (!this.#isNotificationOn(device)) return;
    const sound = pushSoundName(this.userConfig);
    this.push({ title: inLanguage(title), content, sound, ...(extras && { extras }) });
  }

  #isNotificationOn({ record, state }: Device): boolean {
    const pushSwitch = this.alarmSystem.isArmed ? "push_defence_enable_switch" : "push_defence_disable_switch";
    return (
      state["push_main_switch"] !== false && state[pushSwitch] !== false && !this.alarms.isPaused(record.deviceKey)
    );
  }

  /** Lets a device continue what a command has started. The device reports each change. */
  #continueChanges(device: Device): void {
    const { nextChange, changeInterval = REPORT_INTERVAL_MS } = kindOf(device.record.sn) ?? {};
    if (!nextChange || this.#moving.has(device)) return;
    this.#moving.add(device);
    const step = () => {
      const isInHouse = this.find(device.record.deviceKey) === device;
      const changes = isInHouse && nextChange(device);
      if (!changes) return void this.#moving.delete(device);
      // An offline device waits, because nobody would receive its reports.
      if (this.isReachable(device)) this.simulateChange(device, changes);
      this.schedule(changeInterval, step);
    };
    this.schedule(changeInterval, step);
  }

  find(key: string): Device | undefined {
    return this.house.devices.get(key) ?? this.house.gateways.get(key);
  }

  faultsOf(deviceKey: string): InjectedFaults {
    return this.faults.get(deviceKey) ?? this.faults.get(ALL_DEVICES) ?? {};
  }

  isReachable({ record }: Device): boolean {
    return !record.offline && !this.house.gateways.get(record.gatewayDeviceKey ?? "")?.record.offline;
  }

  /** Handles a message from a phone. `topic` is the part after the domain. */
  receive(topic: string, payload: string): void {
    const [gatewayKey, deviceKey, last, ...rest] = topic.split("/");
    const command = parseRecord(payload);
    if (last !== "command" || rest.length > 0 || !command) return;
    this.commands.push({ topic, ...command });
    if (this.commands.length > LOG_LENGTH) this.commands.shift();

    if (deviceKey === `router${gatewayKey}`) {
      this.router.receive(gatewayKey, command);
      return;
    }
    const device = this.find(deviceKey);
    if (!device || (device.record.gatewayDeviceKey ?? deviceKey) !== gatewayKey) return;
    const faults = this.faultsOf(deviceKey);
    if (faults.silent) return;
    this.schedule((faults.delay ?? 0) + this.#timeFor(device, command), () => {
      if (!this.isReachable(device)) return;
      const { sno } = command;
      if (command["cmd"] === "searchBleDevice") searchSockets(this, device);
      else if (faults.errorCode) this.report(device, { sno, errorCode: faults.errorCode });
      else this.report(device, { sno, errorCode: 0, ...this.#execute(device, command) });
    });
  }

  #timeFor({ record }: Device, { cmd, function: newState }: Fields): number {
    return cmd !== "read" && isRecord(newState) ? (kindOf(record.sn)?.executionTime?.(newState) ?? 0) : 0;
  }

  #execute(device: Device, command: Fields): Fields {
    if (startUpgrade(this, device, command) || handleBackupCommand(this, device, command)) return {};
    // A read request may contain placeholder values, which must not be written.
    if (command["cmd"] !== "read") return this.write(device, command);
    this.startLiveReadings(device);
    const { deviceKey, swVersion } = device.record;
    const isGateway = this.house.gateways.has(deviceKey);
    return { ...device.state, ...(isGateway && { metadata: { softwareVersion: swVersion } }) };
  }

  run(scene: Fields): void {
    runScene(this, scene);
  }

  schedule(ms: number, task: () => void): void {
    const guarded = this.linkages.consequence(() => {
      try {
        task();
      } catch (error) {
        console.error("Demo home:", error);
      }
    });
    if (!(ms > 0)) {
      guarded();
      return;
    }
    const timer = setTimeout(() => {
      this.#timers.delete(timer);
      guarded();
    }, ms);
    // A command that arrives while the home closes may still start a timer.
    timer.unref();
    this.#timers.add(timer);
  }

  close(): void {
    for (const timer of this.#timers) clearTimeout(timer);
  }
}
