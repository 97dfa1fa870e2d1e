import type { EventEmitter } from "node:events";
import { Aedes, type AuthenticateError, type Client } from "aedes";
import { acceptSockets } from "./acceptSockets";

interface BrokerHooks {
  /** Returns the domain that these credentials give access to, or `undefined` if they are wrong. */
  domainOf(name: string, password: string): string | undefined;
  received(topic: string, payload: string): void;
}

/** The cloud's MQTT broker. Each client can only receive and send messages in its own domain. */
export class Broker {
  #running?: { aedes: Aedes; hangUp(): Promise<void> };

  constructor(
    public port: number,
    private readonly hooks: BrokerHooks,
  ) {}

  async start(): Promise<void> {
    if (this.#running) return;
    const domains = new WeakMap<Client, string>();
    const isOwn = (client: Client | null, topic: string) =>
      client !== null && domains.has(client) && topic.startsWith(`${domains.get(client)}/`);

    const aedes = await Aedes.createBroker({
      authenticate: (client, name, password, done) => {
        const domain = this.hooks.domainOf(name ?? "", String(password ?? ""));
        if (domain) domains.set(client, domain);
        const loginError = Object.assign(new Error("wrong name or password"), { returnCode: 4 }) as AuthenticateError;
        done(domain ? null : loginError, domain !== undefined);
      },
      authorizeSubscribe: (client, subscription, done) =>
        done(null, isOwn(client, subscription.topic) ? subscription : null),
      authorizePublish: (client, packet, done) =>
        done(isOwn(client, packet.topic) ? null : new Error("not a topic of this user")),
    });
    (aedes as EventEmitter).on("error", (error) => console.error("Demo home, broker:", error));
    aedes.on("publish", (packet, client) => {
      if (client) this.hooks.received(packet.topic, packet.payload.toString());
    });

    const { port, close } = await acceptSockets(this.port, (socket) => aedes.handle(socket));
    this.port = port;
    this.#running = { aedes, hangUp: close };
  }

  async close(): Promise<void> {
    const running = this.#running;
    if (!running) return;
    this.#running = undefined;
    const { aedes, hangUp } = running;
    await Promise.all([hangUp(), new Promise<void>((done) => aedes.close(done))]);
  }

  publish(topic: string, payload: string): void {
    this.#running?.aedes.publish(
      { cmd: "publish", qos: 0, retain: false, dup: false, topic, payload: Buffer.from(payload) },
      () => {},
    );
  }
}
