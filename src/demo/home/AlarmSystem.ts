import { recordsIn } from "#app/base/parseJson";
import type { DefenceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isNormalZone } from "#app/model/zones";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";
import { inCurrentLanguage } from "../language/inLanguage";
import type { Home } from "./Home";

/** State of an armed zone. Deleted when the zone is disarmed, which also cancels its delayed actions. */
interface Watch {
  /** Whether the exit delay has passed. */
  isOn: boolean;
  /** Whether an alarm will sound after the entry delay. */
  isWaiting: boolean;
  /** Alarms that the sensors have reported and that aren't over. */
  readonly alarming: Set<string>;
  /** The actions that end the current alarm. */
  release: Fields[];
  /** Number of released alarms. Delayed actions of a released alarm are canceled. */
  releases: number;
}

/** Fields that specify which part of a device a report is about. */
const PARTS = ["channel", "type", "button_id", "channel_id"];

/** Whether a report contains the state that triggers a zone. `undefined` if the report is about something else. */
function matchesReport(wanted: Fields, report: Fields): boolean | undefined {
  const has = ([field, value]: [string, string]) => sameId(report[field], value);
  const fields = Object.entries(wanted);
  // Some cameras report only the type of motion.
  const hasState = fields.some(([field]) => !PARTS.includes(field));
  const isPart = ([field]: [string, unknown]) => hasState && PARTS.includes(field);
  const reportedFields = fields.filter((field) => !isPart(field) && report[field[0]] !== undefined);
  // An input may omit the type of its sensor.
  const isMatch = fields.filter(isPart).every((part) => (part[0] === "type" && !("type" in report)) || has(part));
  return isMatch && reportedFields.length > 0 ? reportedFields.every(has) : undefined;
}

/** Zones use another field than the device for a gas alarm. */
const inZoneFormat = (report: Fields): Fields =>
  typeof report["alarm"] === "string" ? { ...report, alarm_state: report["alarm"] === "no" ? 0 : 1 } : report;

const isArmed = ({ state }: DefenceRecord): boolean => state === "enable";

/** Monitors the home with its security zones. */
export class AlarmSystem {
  readonly #watches = new Map<string, Watch>();

  constructor(private readonly home: Home) {}

  /** Whether a zone is armed, apart from 24-hour zones. */
  get isArmed(): boolean {
    return [...this.home.house.zones.values()].some((zone) => isArmed(zone) && isNormalZone(zone));
  }

  /** Arms or disarms a zone. Returns false for a 24-hour zone that should be disarmed, because it stays armed. */
  setZoneState(zone: DefenceRecord, state: unknown): boolean {
    if (state !== "enable" && !isNormalZone(zone)) return false;
    const wasArmed = isArmed(zone);
    zone.state = state as string;
    if (isArmed(zone) && !wasArmed) this.arm(zone);
    if (!isArmed(zone)) this.disarm(zone);
    return true;
  }

  arm({ defenceId, delayTime }: DefenceRecord): void {
    const watch = this.#watchZone(String(defenceId), false);
    this.home.schedule(Number(delayTime ?? 0) * 1000, () => {
      watch.isOn = true;
    });
  }

  disarm({ defenceId }: DefenceRecord): void {
    const watch = this.#watches.get(String(defenceId));
    this.#watches.delete(String(defenceId));
    if (watch) this.#run(watch.release);
  }

  /** Ends the alarms of the zones that contain this device. The zones stay armed. */
  release(deviceKey: string): void {
    for (const [id, watch] of this.#watches) {
      const { sensorList = [] } = this.home.house.zones.get(id) ?? {};
      if (!sensorList.some((sensor) => sameId(sensor.deviceKey, deviceKey))) continue;
      const { release } = watch;
      Object.assign(watch, { release: [], releases: watch.releases + 1 });
      this.#run(release);
    }
  }

  /** Deletes the state of all zones. Needed when the house is replaced. */
  reset(): void {
    this.#watches.clear();
  }

  #watchZone(id: string, isOn: boolean): Watch {
    const watch: Watch = { isOn, isWaiting: false, alarming: new Set(), release: [], releases: 0 };
    this.#watches.set(id, watch);
    return watch;
  }

  /** Handles a device's report. */
  handleReport(device: Device, { sno, function: report }: Fields): void {
    // A reply contains no news, only the current state.
    if (sno !== undefined || !report) return;
    for (const zone of this.home.house.zones.values()) {
      if (!isArmed(zone)) continue;
      const id = String(zone.defenceId);
      const watch = this.#watches.get(id) ?? this.#watchZone(id, true);
      if (watch.isOn) this.#checkSensors(zone, watch, device, inZoneFormat(report));
    }
  }

  #checkSensors(zone: DefenceRecord, watch: Watch, device: Device, report: Fields): void {
    for (const { deviceKey, function: wanted } of zone.sensorList ?? []) {
      if (!sameId(deviceKey, device.record.deviceKey)) continue;
      const isAlarm = matchesReport(wanted, report);
      const what = JSON.stringify([deviceKey, wanted]);
      if (isAlarm === false) watch.alarming.delete(what);
      if (!isAlarm || watch.alarming.has(what)) continue;
      watch.alarming.add(what);
      if (watch.isWaiting) continue;
      watch.isWaiting = true;
      this.#after(zone, watch, zone.alarmDelayTime, (now) => this.#soundAlarm(now, watch, device));
    }
  }

  /** Calls `task` after a delay (s), unless the zone was disarmed in the meantime. The zone may have been changed. */
  #after({ defenceId }: DefenceRecord, watch: Watch, seconds: unknown, task: (zone: DefenceRecord) => void): void {
    const id = String(defenceId);
    this.home.schedule(Number(seconds ?? 0) * 1000, () => {
      const zone = this.home.house.zones.get(id);
      if (zone && this.#watches.get(id) === watch) task(zone);
    });
  }

  #soundAlarm(zone: DefenceRecord, watch: Watch, device: Device): void {
    watch.isWaiting = false;
    watch.release = recordsIn(zone.releaseList);
    const { releases } = watch;
    for (const { delay, ...action } of recordsIn(zone.alarmList))
      this.#after(zone, watch, delay, () => watch.releases === releases && this.#run([action]));
    // Some sensors have already notified the user.
    if (!kindOf(device.record.sn)?.alarmCause)
      this.home.notifyUser(
        device,
        "报警信息",
        inCurrentLanguage(`${zone.alias}防区报警`, `alarm in zone ${zone.alias}`),
      );
  }

  /** Actions for indoor stations have no type. */
  #run(actions: Fields[]): void {
    this.home.run({ actionList: actions.map((action) => ({ type: "controlDevice", ...action })) });
  }
}
