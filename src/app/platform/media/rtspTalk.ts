import { rtspLogin } from "./rtspLogin";
import { headerOf, type RtspReply } from "./rtspReader";
import type { StreamAddress } from "./streamAddress";

type Done = (reply: RtspReply) => void;

/** How long a session lasts without a sign of life (s): where the server doesn't tell, and at least and at most. */
const [USUAL, SHORTEST, LONGEST] = [60, 10, 300];

export interface RtspTalk {
  /** A server may want to know who is there at any request, and anew when its question has grown old. */
  ask(method: string, url: string, more: string[], done: Done): void;
  hear(reply: RtspReply): void;
  /** How often it has to hear from us (ms). */
  pace(): number;
}

/** Asks a server of streams one thing after the other, in the one session. */
export function rtspTalk(address: StreamAddress, write: (bytes: Uint8Array<ArrayBuffer>) => void): RtspTalk {
  let answered: Done | undefined;
  let login: ReturnType<typeof rtspLogin>;
  let session = "";
  let lasts = USUAL;
  let count = 0;

  const send = (method: string, url: string, more: string[]) => {
    const lines = [`${method} ${url} RTSP/1.0`, `CSeq: ${++count}`, "User-Agent: home", ...more];
    if (session) lines.push(`Session: ${session}`);
    if (login) lines.push(`Authorization: ${login(method, url)}`);
    write(new TextEncoder().encode(`${lines.join("\r\n")}\r\n\r\n`));
  };

  return {
    ask(method, url, more, done) {
      const hear = (mayAsk: boolean) => (reply: RtspReply) => {
        const renewed = mayAsk && reply.status === 401 ? rtspLogin(reply, address) : undefined;
        if (!renewed) return done(reply);
        login = renewed;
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
    pace: () => (lasts * 1000) / 2,
  };
}
