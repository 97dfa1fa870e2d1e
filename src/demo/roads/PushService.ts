import { createServer, type Socket } from "node:net";
import { createInterface } from "node:readline";
import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { listen } from "../../host/listen";

export interface PushNotification {
  title: string;
  content: string;
  /** What the phone plays. */
  sound?: string;
  /** Comes back to the app when the notification is tapped. */
  extras?: Fields;
}

/**
 * The cloud's push service, one JSON record a line: a phone says {alias} and gets what is pushed to that alias, until it
 * hangs up.
 */
export class PushService {
  readonly #phones = new Map<Socket, unknown>();
  readonly #server = createServer((phone) => {
    this.#phones.set(phone, undefined);
    phone.on("close", () => this.#phones.delete(phone)).on("error", () => {});
    createInterface({ input: phone })
      .on("line", (line) => this.#phones.set(phone, parseRecord(line)?.["alias"]))
      .on("error", () => {});
  });

  start = (port: number): Promise<number> => listen(this.#server, port);

  /** Gives how many phones it went to; without a notification, how many there are. */
  notify(alias: string, notification?: PushNotification): number {
    const phones = [...this.#phones].filter(([, own]) => own === alias);
    if (notification) for (const [phone] of phones) phone.write(`${JSON.stringify(notification)}\n`);
    return phones.length;
  }

  close(): Promise<void> {
    for (const phone of this.#phones.keys()) phone.destroy();
    return new Promise((done) => this.#server.close(() => done()));
  }
}
