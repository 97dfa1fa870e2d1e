import { createSocket } from "node:dgram";
import { once } from "node:events";
import { createServer } from "node:net";
import { expect, onTestFinished, test } from "vitest";
import { takenPorts } from "./takenPorts";

test("returns the ports that are in use for their protocol, and leaves the free ones free", async () => {
  // Below the ports that systems assign to other programs, which could take the free ones.
  const tcp = 10_000 + 2 * (process.pid % 10_000);
  const udp = tcp + 1;
  const [server, socket] = [createServer(), createSocket("udp4")];
  onTestFinished(() => void [server.close(), socket.close()]);
  await once(server.listen(tcp, "127.0.0.1"), "listening");
  await once(socket.bind(udp, "127.0.0.1"), "listening");
  const all = { port: tcp, rest: udp, music: udp, discovery: tcp, shelf: 0 };
  for (let i = 0; i < 2; i++) expect(await takenPorts(all)).toEqual([`port ${tcp}`, `music ${udp}`]);
});
