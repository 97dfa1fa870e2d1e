import { createSocket } from "node:dgram";
import { once } from "node:events";
import { parseRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

export interface Listener {
  readonly port: number;
  close(): void;
}

/**
 * Receives datagrams on a UDP port. `onMessage` gets the data, a function to reply, and the sender's address. Throws an
 * error if the port is in use.
 */
export async function listenUdp(
  port: number,
  onMessage: (data: Buffer, answer: (reply: string | Uint8Array) => void, from: string) => void,
): Promise<Listener> {
  const socket = createSocket("udp4");
  let isOpen = true;
  socket.on("message", (data, from) => {
    const answer = (reply: string | Uint8Array) => {
      // Some replies are delayed, and the socket may be closed by then.
      if (isOpen) socket.send(reply, from.port, from.address, () => {});
    };
    onMessage(data, answer, `${from.address}:${from.port}`);
  });
  socket.bind(port, "127.0.0.1");
  await once(socket, "listening").catch(() => {
    throw new Error(`port ${port} is in use; set another one in settings.json`);
  });
  socket.on("error", () => {});
  const close = () => {
    if (isOpen) socket.close();
    isOpen = false;
  };
  return { port: socket.address().port, close };
}

/** Listens on a UDP port for JSON records, and ignores all other datagrams. */
export const listenUdpJson = (
  port: number,
  onMessage: (message: Fields, answer: (message: object) => void) => void,
): Promise<Listener> =>
  listenUdp(port, (data, answer) => {
    const message = parseRecord(String(data));
    if (message) onMessage(message, (reply) => answer(JSON.stringify(reply)));
  });
