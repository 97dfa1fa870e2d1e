import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { hostSettings } from "./hostSettings";
import { jsonLineReader } from "./jsonLineReader";
import { connectTcp } from "./tcp";

/** Called with a music host's reply: whether the request has succeeded, and the result, which may be empty. */
export type MusicDone = (ok: boolean, arg: Fields) => void;

export interface MusicLink {
  /** Sends a request. `done` is called once: when the host replies or the connection ends. */
  ask(op: string, args: unknown[], done: MusicDone): void;
  /** Closes the connection, unless a request is pending. */
  endIdle(): void;
}

/** Timeout for requests for which the host needs the cloud (ms). */
const PATIENCE = 10_000;
/** Timeout for requests that the host handles alone (ms). `OWN` matches their names. */
const OWN_PATIENCE = 4000;
const OWN = /^(choose|modify|switch|fetchRoom|fetchHost|fetchPlaying)/;
/** Maximum length of an incomplete message (characters). No list is that long. */
const LONGEST = 4_000_000;

/** Connects to a music host, with one JSON record per line. `hear` is called for messages that aren't replies. */
export function openMusicLink(address: string, hear: (message: Fields) => void, ended: () => void): MusicLink {
  const waiting = new Map<number, MusicDone>();
  let isOver = false;
  let count = 0;

  const end = () => {
    if (isOver) return;
    isOver = true;
    socket.destroy();
    ended();
    for (const answer of [...waiting.values()]) answer(false, {});
  };
  const read = jsonLineReader((message) => {
    const answer = waiting.get(message["id"]);
    if (answer) answer(message["ok"] === true, isRecord(message["arg"]) ? message["arg"] : {});
    else if (!isOver) hear(message);
  });
  const socket = connectTcp(address, hostSettings.nearby!.music.talk, {
    connect() {},
    data(bytes) {
      if (read(bytes) > LONGEST) end();
    },
    close: end,
  });

  return {
    ask(op, args, done) {
      const id = ++count;
      // Close the connection, so that the host can't execute the pending requests after they have timed out.
      const giveUp = setTimeout(end, OWN.test(op) ? OWN_PATIENCE : PATIENCE);
      waiting.set(id, (ok, arg) => {
        clearTimeout(giveUp);
        waiting.delete(id);
        done(ok, arg);
      });
      if (!socket.write(new TextEncoder().encode(`${JSON.stringify({ id, op, args })}\n`))) end();
    },
    endIdle: () => waiting.size > 0 || end(),
  };
}
