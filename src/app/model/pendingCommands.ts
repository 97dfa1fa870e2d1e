import { addListener } from "#app/base/events";
import type { DefenceRecord, HomeRecord, SceneRecord } from "#app/base/records";
import { recordKey } from "./recordKey";

/** A record that can receive commands. */
export type CommandableRecord = HomeRecord | SceneRecord | DefenceRecord;

function keyOf(record: CommandableRecord): string {
  if ("sceneId" in record) return `s:${record.sceneId}`;
  return "defenceId" in record ? `z:${record.defenceId}` : recordKey(record);
}

interface Command {
  record: string;
  button: string | undefined;
}

/** Commands that were sent and have no reply yet. */
const pendingCommands = new Set<Command>();
// No replies arrive after a logout.
addListener("loginEnded", () => pendingCommands.clear());

const watchers = new Set<() => void>();

const notifyWatchers = (): void => {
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
  const command: Command = { record: keyOf(record), button };
  pendingCommands.add(command);
  notifyWatchers();
  return () => {
    if (pendingCommands.delete(command)) notifyWatchers();
  };
}

/** Whether a command to this record is pending. If `button` is passed, only its commands count. */
export function isPending(record: CommandableRecord, button?: string): boolean {
  if (pendingCommands.size === 0) return false;
  const key = keyOf(record);
  return [...pendingCommands].some(
    (command) => command.record === key && (button === undefined || command.button === button),
  );
}
