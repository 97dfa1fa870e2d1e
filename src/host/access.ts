import { randomBytes, timingSafeEqual } from "node:crypto";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";

/** Headers of every reply: other sites must not frame it, and browsers must not guess another content type. */
export const SECURITY_HEADERS = new Headers({
  "content-security-policy": "frame-ancestors 'self'",
  "x-content-type-options": "nosniff",
});

/** Limits access to the host's own page, at the host's own address, with the secret cookie that came with the page. */
export interface AccessControl {
  /** URL of the page. */
  address: string;
  /** Returns whether the request is addressed to this host, and comes from its own page if it has an origin. */
  isForThisHost(request: IncomingMessage): boolean;
  /** Returns the secret of the phone that sent the request, `undefined` if the phone isn't authorized. */
  phoneOf(request: IncomingMessage): string | undefined;
  /** Authorizes a request for a file of the page. If it returns false, it sends the reply itself. */
  authorize(path: string, request: IncomingMessage, reply: ServerResponse): boolean;
}

/** The host's server, which doesn't listen yet, and its access control. */
export interface HostServer {
  server: Server;
  /** The network address to listen on. */
  listensOn: string;
  /** Creates the access control when the port is known. */
  access(port: number): AccessControl;
}

/** Compares two secrets. The time doesn't depend on where they differ, so that it reveals nothing. */
export function isSameSecret(one: string, other: string): boolean {
  const [a, b] = [Buffer.from(one), Buffer.from(other)];
  return a.length === b.length && timingSafeEqual(a, b);
}

export function cookieOf(request: IncomingMessage, name: string): string {
  const pair = (request.headers.cookie ?? "").split("; ").find((part) => part.startsWith(`${name}=`));
  return pair?.slice(name.length + 1) ?? "";
}

/** Returns whether the request is addressed to this port by one of these names, and has no other page's origin. */
export const isSameOriginRequest = (
  { headers: { host, origin } }: IncomingMessage,
  protocol: "http" | "https",
  port: number,
  names: string[],
): boolean =>
  names.some((name) => {
    // `URL` omits the protocol's default port, as browsers do in these headers.
    const url = new URL(`${protocol}://${name}:${port}`);
    return url.host === host && (origin === undefined || origin === url.origin);
  });

function localAccess(port: number): AccessControl {
  const secret = randomBytes(32).toString("base64url");
  const cookie = `host${port}`;
  const isForThisHost = (request: IncomingMessage) =>
    isSameOriginRequest(request, "http", port, ["localhost", "127.0.0.1"]);
  return {
    address: `http://localhost:${port}`,
    isForThisHost,
    phoneOf: (request) =>
      isForThisHost(request) && isSameSecret(cookieOf(request, cookie), secret) ? secret : undefined,
    authorize(path, _, reply) {
      if (path === "/") reply.setHeader("set-cookie", `${cookie}=${secret}; HttpOnly; SameSite=Strict; Path=/`);
      return true;
    },
  };
}

/** Creates the server for a host that only this machine can reach. */
export const createLocalServer = (): HostServer => ({
  server: createServer(),
  listensOn: "127.0.0.1",
  access: localAccess,
});
