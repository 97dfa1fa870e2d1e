import type { MqttClient as Connection } from "mqtt";
import type { PipeTarget } from "../../host/pipe";
import { hostSocketUrl } from "./hostEndpoint";
import { refreshHostCookie } from "./http";

export interface BrokerAddress extends PipeTarget {
  user: string;
  password: string;
}

export interface MqttHandlers {
  connect(): void;
  message(topic: string, data: string): void;
  /** Called when an established connection has ended. `silent`: it was closed here, because the broker didn't reply. */
  close(silent?: boolean): void;
  /** Called when a connection can't be established. `isRefused`: the broker has rejected the login. */
  error(isRefused: boolean): void;
}

/** Maximum length of a message from the broker (bytes). */
const MESSAGE_LIMIT = 1024 * 1024;

/** Timeout for a ping (ms). Commands fail after 6 s: a dead connection must drop its pending commands before that. */
const PING_TIMEOUT_MS = 4000;
/** The last part of that time (ms), in which the page can read replies that arrived while it was blocked. */
const READ_TIME_MS = 500;

/** Maximum number of topics per request: some brokers disconnect clients that request more. */
const MAX_TOPICS = 8;

/** The broker's reply codes for a wrong name or password, and for missing permissions. */
const LOGIN_ERROR_CODES: unknown[] = [4, 5];

const library = () => import("mqtt");

/** Preloads the library before the first connection. */
export const prepareMqtt = (): void => void library();

/** Calls back for each ping without a reply in time. Replies arrive in the order of the pings. */
function onSilence(connection: Connection, callback: () => void): void {
  let [asked, answered] = [0, 0];
  connection.on("packetsend", ({ cmd }) => {
    if (cmd !== "pingreq") return;
    const ping = ++asked;
    const checkReply = () => answered < ping && callback();
    setTimeout(() => setTimeout(checkReply, READ_TIME_MS), PING_TIMEOUT_MS - READ_TIME_MS);
  });
  connection.on("packetreceive", ({ cmd }) => {
    if (cmd === "pingresp") answered++;
  });
}

/** Keeps one broker connection at a time; `connect` can be called again after its end. Never queues messages. */
export class MqttClient {
  #handlers: MqttHandlers | undefined;
  #connection: Connection | undefined;
  #attempt = 0;
  readonly #address: BrokerAddress;
  /**
   * Exists while subscriptions are pending, and is fulfilled when the broker has replied to all of them. The phone may
   * miss messages that the broker receives before that.
   */
  confirmation: Promise<void> | undefined;

  constructor(address: BrokerAddress) {
    this.#address = address;
  }

  /** Replaces the handlers of every event. */
  handle(handlers: MqttHandlers): void {
    this.#handlers = handlers;
  }

  get connected(): boolean {
    return this.#connection?.connected ?? false;
  }

  async connect(): Promise<void> {
    if (this.connected) return;
    this.#drop();
    const attempt = this.#attempt;
    const { user, password, ...target } = this.#address;
    let open = false;
    try {
      const { connect } = await library();
      if (attempt !== this.#attempt) return;
      const connection = connect(hostSocketUrl(["pipe", { ...target, answersWithin: PING_TIMEOUT_MS + 1000 }]), {
        username: user,
        password,
        keepalive: 60,
        connectTimeout: 10_000,
        reconnectPeriod: 0,
        resubscribe: false,
        queueQoSZero: false,
        // Otherwise the library caches a buffer for each of 65,536 numbers: 8 MB.
        writeCache: false,
      });
      this.#connection = connection;
      // A rejected login causes an error, an offline broker only a close event. Report either of them once.
      let ended = false;
      const end = (isRefused: boolean) => {
        if (ended || attempt !== this.#attempt) return;
        ended = true;
        if (open) {
          this.#handlers?.close();
        } else {
          // Get a new cookie for the next attempt, in case the host has rejected the old one.
          refreshHostCookie().catch(() => {});
          this.#handlers?.error(isRefused);
        }
      };
      onSilence(connection, () => {
        if (connection !== this.#connection || !this.connected) return;
        this.#drop();
        this.#handlers?.close(true);
      });
      connection.on("connect", () => {
        open = true;
        if (attempt === this.#attempt) this.#handlers?.connect();
      });
      connection.on("message", (topic, payload) => {
        if (attempt !== this.#attempt) return;
        if (payload.length > MESSAGE_LIMIT) console.debug("message too long", topic);
        else this.#handlers?.message(topic, payload.toString());
      });
      connection.on("error", (error) => end("code" in error && LOGIN_ERROR_CODES.includes(error.code)));
      connection.on("close", () => end(false));
    } catch {
      if (attempt === this.#attempt) this.#handlers?.error(false);
    }
  }

  /** Sends a message. The ping after it detects a dead connection, which then drops the message. */
  publish(topic: string, text: string): void {
    if (this.connected) this.#connection?.publish(topic, text, { qos: 0 });
    this.probe();
  }

  subscribe(topics: string[]): void {
    const connection = this.#connection;
    if (!connection || !this.connected) return;
    // A rejected subscription counts as a reply, too: a retry would be rejected again.
    const subscribe = (part: string[]) =>
      new Promise<void>((done) => connection.subscribe(part, { qos: 0 }, () => done()));
    const answers: Promise<void>[] = [];
    for (let at = 0; at < topics.length; at += MAX_TOPICS) answers.push(subscribe(topics.slice(at, at + MAX_TOPICS)));
    const own = Promise.all([this.confirmation, ...answers]).then(() => {
      if (this.confirmation === own) this.confirmation = undefined;
    });
    this.confirmation = own;
  }

  /** Sends a ping, so that a dead connection is detected and closed within seconds. */
  probe(): void {
    if (this.connected) this.#connection?.sendPing();
  }

  /** Closes the connection. No handler is called afterwards. */
  release(): void {
    this.#drop();
    this.#handlers = undefined;
  }

  #drop(): void {
    this.#attempt++;
    this.#connection?.end(true);
    this.#connection = undefined;
    this.confirmation = undefined;
  }
}
