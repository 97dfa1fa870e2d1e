import { createServer, type Socket } from "node:net";
import { createInterface } from "node:readline";
import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { isCameraMotion } from "#app/platform/isCameraMotion";
import { listen } from "../../host/listen";

/** How long alarms are stored for phones that missed them (ms). */
const KEEP_MS = 86_400_000;

export interface PushNotification {
  title: string;
  content: string;
  /** The sound that the phone plays. */
  sound?: string;
  /** Returned to the app when the user taps the notification. */
  extras?: Fields;
}

interface SentNotification extends PushNotification {
  number: number;
}

const send = (phone: Socket, record: Partial<SentNotification>) => phone.write(`${JSON.stringify(record)}\n`);

/**
 * The cloud's push service, with one JSON record per line. A phone sends {alias, after} and receives the notifications
 * for that alias until it disconnects: first the alarms that it missed since the notification number `after`. If
 * `after` is `null` or unknown, the phone first gets the newest {number}.
 */
export class PushService {
  readonly #phones = new Map<Socket, unknown>();
  /** Number of the newest notification: the time it was sent at (ms), so that numbers keep growing across restarts. */
  #newest = Date.now();
  #kept: { alias: string; notification: SentNotification }[] = [];
  readonly #server = createServer((phone) => {
    this.#phones.set(phone, undefined);
    phone.on("close", () => this.#phones.delete(phone)).on("error", () => {});
    createInterface({ input: phone })
      .on("line", (line) => this.#register(phone, line))
      .on("error", () => {});
  });

  start = (port: number): Promise<number> => listen(this.#server, port);

  /** Notifies the phones with this alias and returns their number. Without a notification, it only returns that. */
  notify(alias: string, notification?: PushNotification): number {
    const phones = [...this.#phones].filter(([, own]) => own === alias);
    if (notification) {
      this.#newest = Math.max(this.#newest + 1, Date.now());
      const sent = { ...notification, number: this.#newest };
      this.#deleteOld();
      if (!isCameraMotion(notification.extras)) this.#kept.push({ alias, notification: sent });
      for (const [phone] of phones) send(phone, sent);
    }
    return phones.length;
  }

  close(): Promise<void> {
    for (const phone of this.#phones.keys()) phone.destroy();
    return new Promise((done) => this.#server.close(() => done()));
  }

  #register(phone: Socket, line: string): void {
    const { alias, after } = parseRecord(line) ?? {};
    this.#phones.set(phone, alias);
    // An app of an older version sends no `after`, and would show a record without a title as an alarm.
    if (after === undefined) return;
    if (typeof after !== "number" || after > this.#newest) return void send(phone, { number: this.#newest });
    this.#deleteOld();
    for (const { alias: own, notification } of this.#kept)
      if (own === alias && notification.number > after) send(phone, notification);
  }

  #deleteOld(): void {
    this.#kept = this.#kept.filter(({ notification }) => notification.number > Date.now() - KEEP_MS);
  }
}
