import { createSocket } from "node:dgram";
import { once } from "node:events";
import { parseRecord } from "../app/base/parseJson";
import type { Fields } from "../app/base/records";

export interface Listener {
  readonly port: number;
  close(): void;
}

/** Hears JSON records on a UDP port, each with a way to answer it. Throws when the port is taken. */
export async function hearDatagrams(
  port: number,
  hear: (message: Fields, answer: (message: object) => void) => void,
): Promise<Listener> {
  const socket = createSocket("udp4");
  let isOpen = true;
  socket.on("message", (data, from) => {
    const message = parseRecord(String(data));
    const answer = (reply: object) => {
      // Some answers take their time.
      if (isOpen) socket.send(JSON.stringify(reply), from.port, from.address, () => {});
    };
    if (message) hear(message, answer);
  });
  socket.bind(port, "127.0.0.1");
  await once(socket, "listening").catch(() => {
    throw new Error(`port ${port} is taken; settings.json can name another`);
  });
  socket.on("error", () => {});
  const close = () => {
    if (isOpen) socket.close();
    isOpen = false;
  };
  return { port: socket.address().port, close };
}
