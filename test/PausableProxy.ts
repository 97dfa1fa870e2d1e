import { once } from "node:events";
import { connect, createServer, type Server, type Socket } from "node:net";
import { listen } from "../src/host/listen";

/**
 * A stretch of network in front of servers of this machine. It can go silent with both ends open. What is under way then
 * arrives when it returns, as the senders' systems repeat it; but nobody repeats what was sent on a connection that its
 * sender has reset.
 */
export class PausableProxy {
  readonly #servers: Server[] = [];
  readonly #sockets = new Set<Socket>();
  #held?: (() => void)[];

  /** The port where a server's port is reached through this line. */
  to = (port: number): Promise<number> => this.#open(async () => port);

  /** A proxy for a browser: all that its pages reach, they reach through this line. */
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

  /** Brings what was held. */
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
