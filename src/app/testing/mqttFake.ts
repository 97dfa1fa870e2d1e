import type { Fields } from "#app/base/records";
import type { BrokerAddress, MqttHandlers } from "#app/platform/mqtt";

/** Replaces the MQTT client. The test triggers its events. */
export class MqttClient {
  static all: MqttClient[] = [];
  handlers?: MqttHandlers;
  connected = false;
  attempts = 0;
  probes = 0;
  sent: [string, Fields][] = [];
  topics: string[] = [];
  constructor(readonly address: BrokerAddress) {
    MqttClient.all.push(this);
  }
  handle(handlers: MqttHandlers): void {
    this.handlers = handlers;
  }
  async connect(): Promise<void> {
    this.attempts++;
  }
  probe(): void {
    this.probes++;
  }
  publish(topic: string, text: string): void {
    this.sent.push([topic, JSON.parse(text)]);
  }
  subscribe(topics: string[]): void {
    this.topics.push(...topics);
  }
  release(): void {
    this.handlers = undefined;
  }
  come(): void {
    this.connected = true;
    this.handlers?.connect();
  }
  go(silent?: boolean): void {
    this.connected = false;
    this.handlers?.close(silent);
  }
}

export const prepareMqtt = (): void => {};
