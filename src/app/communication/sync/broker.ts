import { AppData } from "#app/model/AppData";
import type { MqttClient } from "#app/platform/mqtt";

/** The current login's client of the broker. `undefined` after a logout or a gateway login. */
export let client: MqttClient | undefined;

export function setClient(next: MqttClient | undefined): void {
  client = next;
}

/** Returns a topic of the user. */
export const topicOf = (...levels: string[]): string => [AppData.domain, ...levels].join("/");

export function mqttsSubscribe(key: string, level: string): void {
  client?.subscribe([topicOf(key, level)]);
}
