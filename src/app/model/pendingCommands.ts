import type { DefenceRecord, HomeRecord, SceneRecord } from "#app/base/records";
import { recordKey } from "./recordKey";
import { session } from "./session";

/** What can be told to do something. */
export type CommandableRecord = HomeRecord | SceneRecord | DefenceRecord;

function keyOf(record: CommandableRecord): string {
  if ("sceneId" in record) return `s:${record.sceneId}`;
  return "defenceId" in record ? `z:${record.defenceId}` : recordKey(record);
}

interface Command {
  record: string;
  button: string | undefined;
  login: number;
}

/** What has gone out and isn't answered yet. */
const underWay = new Set<Command>();
const watchers = new Set<() => void>();

const tell = (): void => {
  for (const watcher of [...watchers]) watcher();
};

export function onPendingChange(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => watchers.delete(watcher);
}

/**
 * Says that a command to this record goes out, by which of its buttons or sliders if by one. Gives back what to call once it is
 * answered or has failed.
 */
export function markPending(record: CommandableRecord, button?: string): () => void {
  const own: Command = { record: keyOf(record), button, login: session.number };
  underWay.add(own);
  tell();
  return () => {
    if (underWay.delete(own)) tell();
  };
}

/** Whether a command to this record waits for its answer: one that this button has sent, or any. */
export function isPending(record: CommandableRecord, button?: string): boolean {
  if (underWay.size === 0) return false;
  const key = keyOf(record);
  for (const sent of underWay) {
    // After a logout nobody answers any more.
    if (sent.login !== session.number) underWay.delete(sent);
    else if (sent.record === key && (button === undefined || sent.button === button)) return true;
  }
  return false;
}
