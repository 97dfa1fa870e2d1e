import { AppData } from "#app/model/AppData";
import type { MqttClient } from "#app/platform/mqtt";

/** The broker's client of the login in force; none after a logout and under a gateway login. */
export let client: MqttClient | undefined;

export function setClient(next: MqttClient | undefined): void {
  client = next;
}

/** A topic of the user, from its levels. */
export const topicOf = (...levels: string[]): string => [AppData.domain, ...levels].join("/");

export function mqttsSubscribe(key: string, level: string): void {
  client?.subscribe([topicOf(key, level)]);
}
