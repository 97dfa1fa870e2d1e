import type { Socket } from "node:net";
import { TLSSocket } from "node:tls";

const logged = new Set<string>();

/** Logs a server with an invalid certificate, once. The page only knows that the server can't be reached. */
export function logCertificateError(server: string, socket: Socket | null, error: NodeJS.ErrnoException): void {
  const { code, message } = error;
  const line = `Invalid certificate of ${server}: ${message}`;
  const reason = socket instanceof TLSSocket && String(socket.authorizationError ?? "");
  if (!reason || reason !== (code ?? message) || logged.has(line)) return;
  if (logged.size === 100) logged.clear();
  logged.add(line);
  console.error(line);
}
