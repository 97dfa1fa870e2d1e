import type { EventEmitter } from "node:events";
import { createServer, type Server, type Socket } from "node:net";
import { Aedes, type AuthenticateError, type Client } from "aedes";
import { listen } from "../host/listen";

interface BrokerHooks {
  /** The domain that these credentials open, if they are right. */
  domainOf(name: string, password: string): string | undefined;
  received(topic: string, payload: string): void;
}

/** The cloud's MQTT broker. Whoever connects sees and says only what lies in the own domain. */
export class Broker {
  #running?: { aedes: Aedes; server: Server; sockets: Set<Socket> };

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
        const refusal = Object.assign(new Error("wrong name or password"), { returnCode: 4 }) as AuthenticateError;
        done(domain ? null : refusal, domain !== undefined);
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

    const sockets = new Set<Socket>();
    // Without noDelay a small answer waits some 40 ms for the next one.
    const server = createServer({ noDelay: true }, (socket) => {
      sockets.add(socket);
      socket.on("close", () => sockets.delete(socket)).on("error", () => {});
      aedes.handle(socket);
    });
    this.port = await listen(server, this.port);
    this.#running = { aedes, server, sockets };
  }

  async close(): Promise<void> {
    const running = this.#running;
    if (!running) return;
    this.#running = undefined;
    const { aedes, server, sockets } = running;
    const closed = new Promise<void>((done) => server.close(() => done()));
    for (const socket of sockets) socket.destroy();
    await Promise.all([closed, new Promise<void>((done) => aedes.close(done))]);
  }

  publish(topic: string, payload: string): void {
    this.#running?.aedes.publish(
      { cmd: "publish", qos: 0, retain: false, dup: false, topic, payload: Buffer.from(payload) },
      () => {},
    );
  }
}
