import { once } from "node:events";
import { connect, createServer, type Server, type Socket } from "node:net";
import { listen } from "../src/host/listen";

/**
 * A network connection to servers on this machine that can be paused while both ends stay open. Pending data arrives
 * after the pause, as if the senders' systems had repeated it, except for data on a connection that its sender has
 * reset.
 */
export class PausableProxy {
  readonly #servers: Server[] = [];
  readonly #sockets = new Set<Socket>();
  #held?: (() => void)[];

  /** Returns a port that leads to a server's port through this connection. */
  to = (port: number): Promise<number> => this.#open(async () => port);

  /** Starts a SOCKS proxy for a browser, so that its pages reach everything through this connection. */
  async proxy(): Promise<string> {
    const port = await this.#open(async (browser) => {
      await once(browser, "data");
      browser.write(Uint8Array.of(5, 0));
      const [request]: Buffer[] = await once(browser, "data");
      browser.write(Uint8Array.of(5, 0, 0, 1, 0, 0, 0, 0, 0, 0));
      return request!.readUInt16BE(request!.length - 2);
    });
    return `socks5://127.0.0.1:${port}`;
  }

  silence(): void {
    this.#held ??= [];
  }

  /** Delivers the data that was held back. */
  restore(): void {
    const held = this.#held ?? [];
    this.#held = undefined;
    for (const deliver of held) deliver();
  }

  close(): void {
    for (const socket of this.#sockets) socket.destroy();
    for (const server of this.#servers) server.close();
  }

  #open(portFor: (caller: Socket) => Promise<number>): Promise<number> {
    const server = createServer({ allowHalfOpen: true, noDelay: true }, async (caller) => {
      caller.on("error", () => {});
      const port = await portFor(caller);
      const answerer = connect({ port, host: "127.0.0.1", allowHalfOpen: true, noDelay: true });
      this.#carry(caller, answerer);
      this.#carry(answerer, caller);
    });
    this.#servers.push(server);
    return listen(server, 0);
  }

  #carry(from: Socket, to: Socket): void {
    let isReset = false;
    const pass = (deliver: () => void) => (this.#held ? void this.#held.push(deliver) : deliver());
    this.#sockets.add(from);
    from.on("data", (bytes) => pass(() => isReset || to.write(bytes)));
    from.on("end", () => pass(() => isReset || to.end()));
    from.on("error", () => {
      isReset = true;
      pass(() => to.destroy());
    });
    from.on("close", () => this.#sockets.delete(from));
  }
}
