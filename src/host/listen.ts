import type { AddressInfo, Server } from "node:net";

/** Starts to listen, by default only for this machine. Returns the port in use, which is any free one for port 0. */
export async function listen(server: Server, port: number, address = "127.0.0.1"): Promise<number> {
  await new Promise<void>((done, fail) => {
    server.once("error", ({ code, message }: NodeJS.ErrnoException) =>
      fail(new Error(code === "EADDRINUSE" ? `port ${port} is in use; set another one in settings.json` : message)),
    );
    server.listen(port, address, done);
  });
  return (server.address() as AddressInfo).port;
}
