import type { Socket } from "node:net";
import { TLSSocket } from "node:tls";

const told = new Set<string>();

/** Names a server that can't prove who it is, once, at the console: to the page it is just away. */
export function tellWrongCertificate(server: string, socket: Socket | null, { message }: Error): void {
  const line = `Wrong certificate at ${server}: ${message}`;
  if (!(socket instanceof TLSSocket && socket.authorizationError) || told.has(line)) return;
  if (told.size === 100) told.clear();
  told.add(line);
  console.error(line);
}
