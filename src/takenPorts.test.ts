import { createSocket } from "node:dgram";
import { once } from "node:events";
import { type AddressInfo, createServer } from "node:net";
import { expect, onTestFinished, test } from "vitest";
import { takenPorts } from "./takenPorts";

test("returns the ports that are in use for their protocol, and leaves the free ones free", async () => {
  const [server, socket] = [createServer(), createSocket("udp4")];
  onTestFinished(() => void [server.close(), socket.close()]);
  await once(server.listen(0, "127.0.0.1"), "listening");
  await once(socket.bind(0, "127.0.0.1"), "listening");
  const [tcp, udp] = [(server.address() as AddressInfo).port, socket.address().port];
  const all = { port: tcp, rest: udp, music: udp, discovery: tcp, shelf: 0 };
  for (let i = 0; i < 2; i++) expect(await takenPorts(all)).toEqual([`port ${tcp}`, `music ${udp}`]);
});
