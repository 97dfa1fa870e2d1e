import type { Fields, HomeRecord } from "../base/records";
import { recordKey } from "./recordKey";
import { session } from "./session";

interface Command {
  record: string;
  text: string;
  login: number;
}

/** What has gone out and isn't answered yet. */
const underWay = new Set<Command>();
const watchers = new Set<() => void>();

const tell = (): void => {
  for (const watcher of [...watchers]) watcher();
};

export function watchCommands(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => watchers.delete(watcher);
}

/** Says that a command to this record goes out. Gives back what to call once it is answered or has failed. */
export function sendOff(record: HomeRecord, command?: Fields): () => void {
  const own: Command = { record: recordKey(record), text: JSON.stringify(command), login: session.number };
  underWay.add(own);
  tell();
  return () => {
    if (underWay.delete(own)) tell();
  };
}

/** Whether a command to this record waits for its answer: this one, or any. */
export function isOnItsWay(record: HomeRecord, command?: Fields): boolean {
  if (underWay.size === 0) return false;
  const key = recordKey(record);
  const text = command && JSON.stringify(command);
  for (const sent of underWay) {
    // After a logout nobody answers any more.
    if (sent.login !== session.number) underWay.delete(sent);
    else if (sent.record === key && (text === undefined || sent.text === text)) return true;
  }
  return false;
}
