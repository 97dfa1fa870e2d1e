import { rtspLogin } from "./rtspLogin";
import { headerOf, type RtspReply } from "./rtspReader";
import type { StreamAddress } from "./streamAddress";

type Done = (reply: RtspReply) => void;

/** How long a session lasts without keep-alive requests (s): default, minimum and maximum. */
const [USUAL, SHORTEST, LONGEST] = [60, 10, 300];

export interface RtspSession {
  /** Sends a request. Logs in if the server requires that, which may happen at any request and repeatedly. */
  ask(method: string, url: string, more: string[], done: Done): void;
  hear(reply: RtspReply): void;
  /** The request that would end the session now. Empty if there is no session. */
  teardown(url: string): string;
  /** Ends the session, also if the server is still creating it. Calls `done` when the server has confirmed that. */
  end(url: string, done: () => void): void;
  /** Returns the interval for keep-alive requests (ms). */
  pace(): number;
}

/** Sends requests to a stream server, one after the other and in one session. */
export function rtspSession(address: StreamAddress, write: (bytes: Uint8Array<ArrayBuffer>) => void): RtspSession {
  let answered: Done | undefined;
  let login: ReturnType<typeof rtspLogin>;
  let session = "";
  let lasts = USUAL;
  let count = 0;
  /** Number of requests sent before the login. */
  let countBefore = 0;
  /** Method of the last request. */
  let last = "";

  const compose = (method: string, url: string, more: string[] = []) => {
    const next = count + 1;
    const lines = [`${method} ${url} RTSP/1.0`, `CSeq: ${next}`, "User-Agent: home", ...more];
    if (session) lines.push(`Session: ${session}`);
    if (login) lines.push(`Authorization: ${login(method, url, next - countBefore)}`);
    return `${lines.join("\r\n")}\r\n\r\n`;
  };
  const send = (method: string, url: string, more: string[]) => {
    last = method;
    write(new TextEncoder().encode(compose(method, url, more)));
    count++;
  };

  const talk: RtspSession = {
    ask(method, url, more, done) {
      const hear = (mayAsk: boolean) => (reply: RtspReply) => {
        const renewed = mayAsk && reply.status === 401 ? rtspLogin(reply, address) : undefined;
        if (!renewed) return done(reply);
        [login, countBefore] = [renewed, count];
        answered = hear(false);
        send(method, url, more);
      };
      answered = hear(true);
      send(method, url, more);
    },
    hear(reply) {
      const given = headerOf(reply, "Session") ?? "";
      session ||= given.split(";")[0].trim();
      const limit = /;\s*timeout=(\d+)/i.exec(given)?.[1];
      if (limit) lasts = Math.min(Math.max(Number(limit), SHORTEST), LONGEST);
      const hear = answered;
      answered = undefined;
      hear?.(reply);
    },
    teardown: (url) => (session ? compose("TEARDOWN", url) : ""),
    end(url, done) {
      const leave = () => (session ? talk.ask("TEARDOWN", url, [], done) : done());
      // The reply to SETUP contains the session. Keep-alive requests may never get a reply.
      if (answered && (last === "SETUP" || last === "PLAY")) answered = leave;
      else leave();
    },
    pace: () => (lasts * 1000) / 2,
  };
  return talk;
}
