import { randomBytes, timingSafeEqual } from "node:crypto";
import type { IncomingMessage, ServerResponse } from "node:http";

/** Whom the host answers: its own page, under its own address, with the secret that came with the page. */
export interface Access {
  /** The request is meant for this host and comes from its own page, if from any. */
  isOwnAddress(request: IncomingMessage): boolean;
  /** Also has the secret. */
  isPage(request: IncomingMessage): boolean;
  /** Hands the secret to a page that is being opened. */
  welcome(reply: ServerResponse): void;
}

/** For a host that only this machine reaches. */
export function localAccess(port: number): Access {
  const secret = Buffer.from(randomBytes(32).toString("base64url"));
  const cookie = `host${port}`;
  // As a browser writes them: port 80 goes without saying.
  const names = new Set(["localhost", "127.0.0.1"].map((name) => new URL(`http://${name}:${port}`).host));

  const isOwnAddress = ({ headers: { host, origin } }: IncomingMessage) =>
    host !== undefined && names.has(host) && (origin === undefined || origin === `http://${host}`);
  const hasSecret = (request: IncomingMessage) => {
    const given = (request.headers.cookie ?? "").split("; ").find((part) => part.startsWith(`${cookie}=`));
    const value = Buffer.from(given?.slice(cookie.length + 1) ?? "");
    return value.length === secret.length && timingSafeEqual(value, secret);
  };
  return {
    isOwnAddress,
    isPage: (request) => isOwnAddress(request) && hasSecret(request),
    welcome: (reply) => void reply.setHeader("set-cookie", `${cookie}=${secret}; HttpOnly; SameSite=Strict; Path=/`),
  };
}
