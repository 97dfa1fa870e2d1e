import type { DefenceRecord, HomeRecord, SceneRecord } from "#app/base/records";
import { recordKey } from "./recordKey";
import { session } from "./session";

/** A record that can receive commands. */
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

/** Commands that were sent and have no reply yet. */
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
 * Marks a command to a record as pending. `button` is the button or slider that sent it, if there are several. Returns
 * a function to call when the command has succeeded or failed.
 */
export function markPending(record: CommandableRecord, button?: string): () => void {
  const own: Command = { record: keyOf(record), button, login: session.number };
  underWay.add(own);
  tell();
  return () => {
    if (underWay.delete(own)) tell();
  };
}

/** Whether a command to this record is pending. If `button` is passed, only its commands count. */
export function isPending(record: CommandableRecord, button?: string): boolean {
  if (underWay.size === 0) return false;
  const key = keyOf(record);
  for (const sent of underWay) {
    // No replies arrive after a logout.
    if (sent.login !== session.number) underWay.delete(sent);
    else if (sent.record === key && (button === undefined || sent.button === button)) return true;
  }
  return false;
}
