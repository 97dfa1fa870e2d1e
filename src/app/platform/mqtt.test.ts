import { EventEmitter } from "node:events";
import { afterEach, expect, test, vi } from "vitest";
import { MqttClient } from "./mqtt";

vi.mock(import("./hostEndpoint"), () => ({ hostSocketUrl: () => "" }));
const connections = vi.hoisted(() => [] as Connection[]);
vi.mock("mqtt", () => ({
  connect() {
    connections.push(new Connection());
    return connections.at(-1);
  },
}));

/** Fake of the library's connection, with the members that the client uses. */
class Connection extends EventEmitter {
  connected = false;
  end = vi.fn();
  publish(): void {}
  confirm: (() => void)[] = [];
  asked: string[][] = [];
  subscribe(topics: string[], _options: object, done: () => void): void {
    this.asked.push(topics);
    this.confirm.push(done);
  }
  sendPing(): void {
    this.emit("packetsend", { cmd: "pingreq" });
  }
  answer(): void {
    this.emit("packetreceive", { cmd: "pingresp" });
  }
}

afterEach(() => void vi.useRealTimers());

test("closes a connection without a ping reply before the command that waits on it times out", async () => {
  vi.useFakeTimers();
  const client = new MqttClient({ host: "", port: 0, tls: false, user: "", password: "" });
  const close = vi.fn();
  client.handle({ connect() {}, message() {}, error() {}, close });
  await client.connect();
  const connection = connections[0]!;
  connection.connected = true;
  connection.emit("connect");

  client.publish("t", "on");
  client.publish("t", "off");
  connection.answer();
  connection.answer();
  vi.advanceTimersByTime(10_000);
  expect(close).not.toHaveBeenCalled();

  client.publish("t", "on");
  client.publish("t", "off");
  connection.answer();
  vi.advanceTimersByTime(5000);
  expect(close.mock.calls).toEqual([[true]]);
  expect(connection.end).toHaveBeenCalledWith(true);
  connection.emit("close");
  vi.advanceTimersByTime(10_000);
  expect(close).toHaveBeenCalledOnce();
});

test("confirms subscriptions when the broker has replied to all of them", async () => {
  const client = new MqttClient({ host: "", port: 0, tls: false, user: "", password: "" });
  await client.connect();
  const connection = connections.at(-1)!;
  connection.connected = true;
  // Some brokers disconnect clients that request many topics at the same time.
  client.subscribe([..."abcdefghij"]);
  client.subscribe(["k"]);
  expect(connection.asked).toEqual([[..."abcdefgh"], ["i", "j"], ["k"]]);
  const { confirmation } = client;
  const [first, ...others] = connection.confirm;
  for (const confirm of others) confirm();
  expect(await Promise.race([confirmation, new Promise((done) => setTimeout(done, 5, "open"))])).toBe("open");
  first!();
  await confirmation;
  expect(client.confirmation).toBeUndefined();
});

test.each<[string, unknown, boolean]>([
  ["a wrong name or password", 4, true],
  ["missing permissions", 5, true],
  ["a busy broker", 3, false],
  ["no network", "ECONNREFUSED", false],
])("reports a failed connection once: %s", async (_, code, isRefused) => {
  const client = new MqttClient({ host: "", port: 0, tls: false, user: "", password: "" });
  const error = vi.fn();
  client.handle({ connect() {}, message() {}, close() {}, error });
  await client.connect();
  const connection = connections.at(-1)!;
  connection.emit("error", Object.assign(new Error("no"), { code }));
  connection.emit("close");
  expect(error.mock.calls).toEqual([[isRefused]]);
});
