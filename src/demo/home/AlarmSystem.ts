import { recordsIn } from "#app/base/parseJson";
import type { DefenceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isNormalZone } from "#app/model/zones";
import type { Device } from "../devices/Device";
import { kindOf } from "../devices/deviceKinds";
import { inCurrentLanguage } from "../language/inLanguage";
import type { Home } from "./Home";

/** An armed zone. It is gone once the zone is disarmed, and with it all that it still wanted to do. */
interface Watch {
  /** People have left the house. */
  isOn: boolean;
  /** An alarm is due. */
  isWaiting: boolean;
  /** What its sensors told of and hasn't ended. */
  readonly alarming: Set<string>;
  /** What ends the alarm that sounds. */
  release: Fields[];
  /** How often alarms were released: what they still wanted to do is gone with them. */
  releases: number;
}

/** Fields that tell which part of a device a report is about. */
const PARTS = ["channel", "type", "button_id", "channel_id"];

/** Whether a report tells of what a zone waits for, or that it is over; nothing when it is about something else. */
function tells(wanted: Fields, news: Fields): boolean | undefined {
  const has = ([field, value]: [string, string]) => sameId(news[field], value);
  const fields = Object.entries(wanted);
  // Of some cameras' movements nothing is told but their type.
  const hasState = fields.some(([field]) => !PARTS.includes(field));
  const isPart = ([field]: [string, unknown]) => hasState && PARTS.includes(field);
  const told = fields.filter((field) => !isPart(field) && news[field[0]] !== undefined);
  // An input may leave out what kind of sensor hangs on it.
  const isMeant = fields.filter(isPart).every((part) => (part[0] === "type" && !("type" in news)) || has(part));
  return isMeant && told.length > 0 ? told.every(has) : undefined;
}

/** Zones have a name of their own for how a gas alarm tells of a leak. */
const inZoneWords = (news: Fields): Fields =>
  typeof news["alarm"] === "string" ? { ...news, alarm_state: news["alarm"] === "no" ? 0 : 1 } : news;

const isArmed = ({ state }: DefenceRecord): boolean => state === "enable";

/** Watches over the home with its security zones. */
export class AlarmSystem {
  readonly #watches = new Map<string, Watch>();

  constructor(private readonly home: Home) {}

  /** Whether a zone is armed that needn't be. */
  get isArmed(): boolean {
    return [...this.home.house.zones.values()].some((zone) => isArmed(zone) && isNormalZone(zone));
  }

  /** Arms or disarms a zone; gives whether it is so now. One that watches day and night stays armed. */
  turn(zone: DefenceRecord, state: unknown): boolean {
    if (state !== "enable" && !isNormalZone(zone)) return false;
    const wasArmed = isArmed(zone);
    zone.state = state as string;
    if (isArmed(zone) && !wasArmed) this.arm(zone);
    if (!isArmed(zone)) this.disarm(zone);
    return true;
  }

  arm({ defenceId, delayTime }: DefenceRecord): void {
    const watch = this.#begin(String(defenceId), false);
    this.home.later(Number(delayTime ?? 0) * 1000, () => {
      watch.isOn = true;
    });
  }

  disarm({ defenceId }: DefenceRecord): void {
    const watch = this.#watches.get(String(defenceId));
    this.#watches.delete(String(defenceId));
    if (watch) this.#run(watch.release);
  }

  /** Ends the alarms of the zones that a device has set off. They go on watching. */
  release(deviceKey: string): void {
    for (const [id, watch] of this.#watches) {
      const { sensorList = [] } = this.home.house.zones.get(id) ?? {};
      if (!sensorList.some((sensor) => sameId(sensor.deviceKey, deviceKey))) continue;
      const { release } = watch;
      Object.assign(watch, { release: [], releases: watch.releases + 1 });
      this.#run(release);
    }
  }

  /** Forgets all, as in another house. */
  reset(): void {
    this.#watches.clear();
  }

  #begin(id: string, isOn: boolean): Watch {
    const watch: Watch = { isOn, isWaiting: false, alarming: new Set(), release: [], releases: 0 };
    this.#watches.set(id, watch);
    return watch;
  }

  /** A device has reported these fields. */
  hear(device: Device, { sno, function: news }: Fields): void {
    // An answer tells of what has been so for long.
    if (sno !== undefined || !news) return;
    for (const zone of this.home.house.zones.values()) {
      if (!isArmed(zone)) continue;
      const id = String(zone.defenceId);
      const watch = this.#watches.get(id) ?? this.#begin(id, true);
      if (watch.isOn) this.#look(zone, watch, device, inZoneWords(news));
    }
  }

  #look(zone: DefenceRecord, watch: Watch, device: Device, news: Fields): void {
    for (const { deviceKey, function: wanted } of zone.sensorList ?? []) {
      if (!sameId(deviceKey, device.record.deviceKey)) continue;
      const isAlarm = tells(wanted, news);
      const what = JSON.stringify([deviceKey, wanted]);
      if (isAlarm === false) watch.alarming.delete(what);
      if (!isAlarm || watch.alarming.has(what)) continue;
      watch.alarming.add(what);
      if (watch.isWaiting) continue;
      watch.isWaiting = true;
      this.#after(zone, watch, zone.alarmDelayTime, (now) => this.#sound(now, watch, device));
    }
  }

  /** Acts so many seconds later, unless the zone was disarmed meanwhile; it may have been changed. */
  #after({ defenceId }: DefenceRecord, watch: Watch, seconds: unknown, act: (zone: DefenceRecord) => void): void {
    const id = String(defenceId);
    this.home.later(Number(seconds ?? 0) * 1000, () => {
      const zone = this.home.house.zones.get(id);
      if (zone && this.#watches.get(id) === watch) act(zone);
    });
  }

  #sound(zone: DefenceRecord, watch: Watch, device: Device): void {
    watch.isWaiting = false;
    watch.release = recordsIn(zone.releaseList);
    const { releases } = watch;
    for (const { delay, ...action } of recordsIn(zone.alarmList))
      this.#after(zone, watch, delay, () => watch.releases === releases && this.#run([action]));
    // Some sensors have told of it themselves.
    if (!kindOf(device.record.sn)?.alarm)
      this.home.tell(device, "报警信息", inCurrentLanguage(`${zone.alias}防区报警`, `alarm in zone ${zone.alias}`));
  }

  /** Indoor units have no type of action. */
  #run(actions: Fields[]): void {
    this.home.run({ actionList: actions.map((action) => ({ type: "controlDevice", ...action })) });
  }
}
