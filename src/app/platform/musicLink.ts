import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { hostSettings } from "./hostSettings";
import { jsonLineReader } from "./jsonLineReader";
import { connectTcp } from "./tcp";

/** Called with a music host's reply: whether the request has succeeded, and the result, which may be empty. */
export type MusicDone = (ok: boolean, arg: Fields) => void;

export interface MusicLink {
  /** Sends a request. `done` is called once: when the host replies or the connection ends. */
  request(op: string, args: unknown[], done: MusicDone): void;
  /** Closes the connection, unless a request is pending. */
  endIdle(): void;
}

/** Timeout for requests for which the host needs the cloud (ms). */
const CLOUD_TIMEOUT_MS = 10_000;
/** Timeout for requests that the host handles alone (ms). `HOST_REQUESTS` matches their names. */
const HOST_TIMEOUT_MS = 4000;
const HOST_REQUESTS = /^(choose|modify|switch|fetchRoom|fetchHost|fetchPlaying)/;
/** Maximum length of an incomplete message (characters). No list is that long. */
const MAX_LINE_LENGTH = 4_000_000;

/** Connects to a music host, with one JSON record per line. `onMessage` is called for messages that aren't replies. */
export function openMusicLink(address: string, onMessage: (message: Fields) => void, onClose: () => void): MusicLink {
  const pending = new Map<number, MusicDone>();
  let isClosed = false;
  let count = 0;

  const end = () => {
    if (isClosed) return;
    isClosed = true;
    socket.destroy();
    onClose();
    for (const callback of [...pending.values()]) callback(false, {});
  };
  const read = jsonLineReader((message) => {
    const callback = pending.get(message["id"]);
    if (callback) callback(message["ok"] === true, isRecord(message["arg"]) ? message["arg"] : {});
    else if (!isClosed) onMessage(message);
  });
  const socket = connectTcp(address, hostSettings.nearby!.music.talk, {
    connect() {},
    data(bytes) {
      if (read(bytes) > MAX_LINE_LENGTH) end();
    },
    close: end,
  });

  return {
    request(op, args, done) {
      const id = ++count;
      // Close the connection, so that the host can't execute the pending requests after they have timed out.
      const timer = setTimeout(end, HOST_REQUESTS.test(op) ? HOST_TIMEOUT_MS : CLOUD_TIMEOUT_MS);
      pending.set(id, (ok, arg) => {
        clearTimeout(timer);
        pending.delete(id);
        done(ok, arg);
      });
      if (!socket.write(new TextEncoder().encode(`${JSON.stringify({ id, op, args })}\n`))) end();
    },
    endIdle: () => pending.size > 0 || end(),
  };
}
