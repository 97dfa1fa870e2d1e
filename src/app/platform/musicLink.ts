import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { hostSettings } from "./hostSettings";
import { jsonLineReader } from "./jsonLineReader";
import { connectTcp } from "./tcp";

/** How a music host answered: whether it did what was asked, and what it told, which may be nothing. */
export type MusicDone = (ok: boolean, arg: Fields) => void;

export interface MusicLink {
  /** Answered once: by the host, or by the end of the link. */
  ask(op: string, args: unknown[], done: MusicDone): void;
  /** Ends it unless somebody waits for an answer. */
  endIdle(): void;
}

/** Hosts ask the cloud for much of what they tell and play (ms). */
const PATIENCE = 10_000;
/** What they know and do by themselves takes them no time. */
const OWN_PATIENCE = 4000;
const OWN = /^(choose|modify|switch|fetchRoom|fetchHost|fetchPlaying)/;
/** Letters of a message that doesn't end: no list is that long. */
const LONGEST = 4_000_000;

/** Speaks with a music host, a JSON record a line. `handleStationFrame` gets what answers no question. */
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
      // Whatever else waits at a host that fell silent would wait in vain, or be done after it was given up.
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
