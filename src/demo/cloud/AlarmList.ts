import { localTime } from "../clock/localTime";

interface AlarmMessage {
  id: number;
  /** 1: nobody needs to look at it any more. */
  type: 0 | 1;
  time: string;
  /** When it was released. */
  secure_time?: string;
  content: string;
  deviceKey: string;
  /** Of a camera: what it saw, a JSON text. */
  remark?: string;
}

/** The alarm messages that the cloud keeps for a home, newest first. */
export class AlarmList {
  #all: AlarmMessage[] = [];
  #lastId = 0;
  readonly #quietUntil = new Map<string, number>();

  add(deviceKey: string, content: string, remark?: string, time = localTime()): void {
    this.#all.unshift({ id: ++this.#lastId, type: 0, time, content, deviceKey, ...(remark && { remark }) });
  }

  /** Those of one device, or without a key all. */
  of = (deviceKey = ""): AlarmMessage[] =>
    deviceKey === "" ? this.#all : this.#all.filter((alarm) => alarm.deviceKey === deviceKey);

  /** Gives the alarm, if there is such a one. */
  release(id: string): AlarmMessage | undefined {
    const alarm = this.#all.find((own) => String(own.id) === id);
    if (alarm) Object.assign(alarm, { type: 1, secure_time: localTime() });
    return alarm;
  }

  delete(deviceKey = ""): void {
    this.#all = deviceKey === "" ? [] : this.#all.filter((alarm) => alarm.deviceKey !== deviceKey);
  }

  /** For so long the device's alarms are listed, but nobody is notified. */
  pause(deviceKey: string, seconds: number): void {
    this.#quietUntil.set(deviceKey, Date.now() + seconds * 1000);
  }

  isPaused = (deviceKey: string): boolean => (this.#quietUntil.get(deviceKey) ?? 0) > Date.now();
}
