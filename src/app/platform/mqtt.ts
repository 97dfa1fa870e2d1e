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
  /** An established connection ended; `silent` when that was done here, because the broker didn't answer any more. */
  close(silent?: boolean): void;
  /** A connection did not come up; `isRefused` when the broker doesn't take its name and password. */
  error(isRefused: boolean): void;
}

/** The longest message that is taken from a broker. */
const MESSAGE_LIMIT = 1024 * 1024;

/** How long a broker may take to answer (ms). Commands fail after 6 s: one that a dead line holds is to be gone by then. */
const PATIENCE = 4000;
/** Of that, the time for reading what came while the page itself was held up. */
const GRACE = 500;

/** Topics that are asked for at once: some brokers hang up on whoever asks for more. */
const TOPICS = 8;

/** The answers to a login whose name or password is wrong, and to one that has no rights. */
const REFUSALS: unknown[] = [4, 5];

const library = () => import("mqtt");

/** Fetches the library ahead of the first connection. */
export const prepareMqtt = (): void => void library();

/** Calls back for each question that got no answer in time; answers come in the order of the questions. */
function onSilence(connection: Connection, callback: () => void): void {
  let [asked, answered] = [0, 0];
  connection.on("packetsend", ({ cmd }) => {
    if (cmd !== "pingreq") return;
    const question = ++asked;
    const judge = () => answered < question && callback();
    setTimeout(() => setTimeout(judge, GRACE), PATIENCE - GRACE);
  });
  connection.on("packetreceive", ({ cmd }) => {
    if (cmd === "pingresp") answered++;
  });
}

/** One broker connection at a time; `connect` may be called again after it ended. Nothing is kept to be sent later. */
export class MqttClient {
  #handlers: MqttHandlers | undefined;
  #connection: Connection | undefined;
  #attempt = 0;
  readonly #address: BrokerAddress;
  /**
   * There while the broker has subscriptions to answer, fulfilled when it has answered them all: what it hears before may
   * pass the phone by.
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
      const connection = connect(hostSocketUrl(["pipe", { ...target, answersWithin: PATIENCE + 1000 }]), {
        username: user,
        password,
        keepalive: 60,
        connectTimeout: 10_000,
        reconnectPeriod: 0,
        resubscribe: false,
        queueQoSZero: false,
        // The library would keep a buffer for each of 65,536 numbers: 8 MB.
        writeCache: false,
      });
      this.#connection = connection;
      // A refused login comes as an error, a broker that is away only as a close: either is reported once.
      let ended = false;
      const end = (isRefused: boolean) => {
        if (ended || attempt !== this.#attempt) return;
        ended = true;
        if (open) {
          this.#handlers?.close();
        } else {
          // For the next attempt, in case the host was the one that refused.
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
      connection.on("error", (error) => end("code" in error && REFUSALS.includes(error.code)));
      connection.on("close", () => end(false));
    } catch {
      if (attempt === this.#attempt) this.#handlers?.error(false);
    }
  }

  /** What hasn't reached the broker within seconds never does: the question behind it tells. */
  publish(topic: string, text: string): void {
    if (this.connected) this.#connection?.publish(topic, text, { qos: 0 });
    this.probe();
  }

  subscribe(topics: string[]): void {
    const connection = this.#connection;
    if (!connection || !this.connected) return;
    // A refusal is an answer too: asking again would bring the same.
    const ask = (part: string[]) => new Promise<void>((done) => connection.subscribe(part, { qos: 0 }, () => done()));
    const answers: Promise<void>[] = [];
    for (let at = 0; at < topics.length; at += TOPICS) answers.push(ask(topics.slice(at, at + TOPICS)));
    const own = Promise.all([this.confirmation, ...answers]).then(() => {
      if (this.confirmation === own) this.confirmation = undefined;
    });
    this.confirmation = own;
  }

  /** Makes a connection that died unnoticed end within seconds. */
  probe(): void {
    if (this.connected) this.#connection?.sendPing();
  }

  /** Ends the connection; none of its later events reaches a handler. */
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
