import { localTime } from "../clock/localTime";

interface AlarmMessage {
  id: number;
  /** 1: released, needs no more attention. */
  type: 0 | 1;
  time: string;
  /** When the alarm was released. */
  secure_time?: string;
  content: string;
  deviceKey: string;
  /** For cameras: JSON string with the images. */
  remark?: string;
}

/** The alarm messages that the cloud stores for a home, newest first. */
export class AlarmList {
  #all: AlarmMessage[] = [];
  #lastId = 0;
  readonly #quietUntil = new Map<string, number>();

  add(deviceKey: string, content: string, remark?: string, time = localTime()): void {
    this.#all.unshift({ id: ++this.#lastId, type: 0, time, content, deviceKey, ...(remark && { remark }) });
  }

  /** Messages of one device. Defaults to all devices. */
  of = (deviceKey = ""): AlarmMessage[] =>
    deviceKey === "" ? this.#all : this.#all.filter((alarm) => alarm.deviceKey === deviceKey);

  /** Returns the message, or `undefined` if there is none. */
  release(id: string): AlarmMessage | undefined {
    const alarm = this.#all.find((other) => String(other.id) === id);
    if (alarm) Object.assign(alarm, { type: 1, secure_time: localTime() });
    return alarm;
  }

  delete(deviceKey = ""): void {
    this.#all = deviceKey === "" ? [] : this.#all.filter((alarm) => alarm.deviceKey !== deviceKey);
  }

  /** Stops notifications of the device's alarms for this time. The alarms are still listed. */
  pause(deviceKey: string, seconds: number): void {
    this.#quietUntil.set(deviceKey, Date.now() + seconds * 1000);
  }

  isPaused = (deviceKey: string): boolean => (this.#quietUntil.get(deviceKey) ?? 0) > Date.now();
}
