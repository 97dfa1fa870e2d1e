import { rtspAuthorizer } from "./rtspAuthorizer";
import { headerOf, type RtspReply } from "./rtspReader";
import type { StreamAddress } from "./streamAddress";

type Done = (reply: RtspReply) => void;

/** How long a session lasts without keep-alive requests (s): default, minimum and maximum. */
const [DEFAULT_LIFETIME_S, MIN_LIFETIME_S, MAX_LIFETIME_S] = [60, 10, 300];

/** The requests to a stream server on one connection. The caller reads the connection, and passes on the replies. */
export interface RtspSession {
  /** Sends a request. Logs in if the server requires that, which may happen at any request and repeatedly. */
  request(method: string, url: string, more: string[], done: Done): void;
  handleReply(reply: RtspReply): void;
  /** The request that would end the session now. Empty if there is no session. */
  teardown(url: string): string;
  /** Ends the session, also if the server is still creating it. Calls `done` when the server has confirmed that. */
  end(url: string, done: () => void): void;
  /** Returns the interval for keep-alive requests (ms). */
  keepAliveInterval(): number;
}

/** Sends requests to a stream server, one after the other and in one session. */
export function rtspSession(address: StreamAddress, write: (bytes: Uint8Array<ArrayBuffer>) => void): RtspSession {
  let onReply: Done | undefined;
  let login: ReturnType<typeof rtspAuthorizer>;
  let session = "";
  let lifetime = DEFAULT_LIFETIME_S;
  let count = 0;
  /** Number of requests sent before the login. */
  let countBefore = 0;
  /** Method of the last request. */
  let lastMethod = "";

  const compose = (method: string, url: string, more: string[] = []) => {
    const next = count + 1;
    const lines = [`${method} ${url} RTSP/1.0`, `CSeq: ${next}`, "User-Agent: home", ...more];
    if (session) lines.push(`Session: ${session}`);
    if (login) lines.push(`Authorization: ${login(method, url, next - countBefore)}`);
    return `${lines.join("\r\n")}\r\n\r\n`;
  };
  const send = (method: string, url: string, more: string[]) => {
    lastMethod = method;
    write(new TextEncoder().encode(compose(method, url, more)));
    count++;
  };

  const rtsp: RtspSession = {
    request(method, url, more, done) {
      const hear = (mayAsk: boolean) => (reply: RtspReply) => {
        const newLogin = mayAsk && reply.status === 401 ? rtspAuthorizer(reply, address) : undefined;
        if (!newLogin) return done(reply);
        [login, countBefore] = [newLogin, count];
        onReply = hear(false);
        send(method, url, more);
      };
      onReply = hear(true);
      send(method, url, more);
    },
    handleReply(reply) {
      const given = headerOf(reply, "Session") ?? "";
      session ||= given.split(";")[0].trim();
      const limit = /;\s*timeout=(\d+)/i.exec(given)?.[1];
      if (limit) lifetime = Math.min(Math.max(Number(limit), MIN_LIFETIME_S), MAX_LIFETIME_S);
      const callback = onReply;
      onReply = undefined;
      callback?.(reply);
    },
    teardown: (url) => (session ? compose("TEARDOWN", url) : ""),
    end(url, done) {
      const leave = () => (session ? rtsp.request("TEARDOWN", url, [], done) : done());
      // Wait for the reply to SETUP, which contains the session, or to PLAY. Don't wait for the reply to a keep-alive
      // request, which may never arrive.
      if (onReply && (lastMethod === "SETUP" || lastMethod === "PLAY")) onReply = leave;
      else leave();
    },
    keepAliveInterval: () => (lifetime * 1000) / 2,
  };
  return rtsp;
}
