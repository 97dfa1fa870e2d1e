import { randomBytes, timingSafeEqual } from "node:crypto";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";

/** Comes with every answer: no foreign page may frame it, and it is taken for nothing but what it says it is. */
export const FOR_BROWSERS = new Headers({
  "content-security-policy": "frame-ancestors 'self'",
  "x-content-type-options": "nosniff",
});

/** Whom the host answers: its own page, under its own address, with the secret that came with the page. */
export interface AccessControl {
  /** Where the page is. */
  address: string;
  /** The request is meant for this host and comes from its own page, if from any. */
  isOwnAddress(request: IncomingMessage): boolean;
  /** The secret of the phone whose page asks; nothing when it has none, or may not ask. */
  phoneOf(request: IncomingMessage): string | undefined;
  /** Meets whoever asks for a file of the page. False: that one isn't to have it, and gets another answer from here. */
  welcome(path: string, request: IncomingMessage, reply: ServerResponse): boolean;
}

/** Where the host stands; its server doesn't listen yet. */
export interface HostServer {
  server: Server;
  /** The network address to listen on. */
  listensOn: string;
  /** Whom it lets in, once the port is known. */
  access(port: number): AccessControl;
}

/** Takes the same time wherever the two differ. */
export function isSame(one: string, other: string): boolean {
  const [a, b] = [Buffer.from(one), Buffer.from(other)];
  return a.length === b.length && timingSafeEqual(a, b);
}

export function cookieOf(request: IncomingMessage, name: string): string {
  const given = (request.headers.cookie ?? "").split("; ").find((part) => part.startsWith(`${name}=`));
  return given?.slice(name.length + 1) ?? "";
}

/** The request is meant for this port under one of these names, and comes from the page there if from any. */
export const isForPort = (
  { headers: { host, origin } }: IncomingMessage,
  protocol: "http" | "https",
  port: number,
  names: string[],
): boolean =>
  names.some((name) => {
    // As a browser writes it: the protocol's usual port goes without saying.
    const own = new URL(`${protocol}://${name}:${port}`);
    return own.host === host && (origin === undefined || origin === own.origin);
  });

function localAccess(port: number): AccessControl {
  const secret = randomBytes(32).toString("base64url");
  const cookie = `host${port}`;
  const isOwnAddress = (request: IncomingMessage) => isForPort(request, "http", port, ["localhost", "127.0.0.1"]);
  return {
    address: `http://localhost:${port}`,
    isOwnAddress,
    phoneOf: (request) => (isOwnAddress(request) && isSame(cookieOf(request, cookie), secret) ? secret : undefined),
    welcome(path, _, reply) {
      if (path === "/") reply.setHeader("set-cookie", `${cookie}=${secret}; HttpOnly; SameSite=Strict; Path=/`);
      return true;
    },
  };
}

/** For a host that only this machine reaches. */
export const localServer = (): HostServer => ({
  server: createServer(),
  listensOn: "127.0.0.1",
  access: localAccess,
});
