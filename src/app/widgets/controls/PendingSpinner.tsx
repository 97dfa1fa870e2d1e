import { useSyncExternalStore } from "react";
import { type CommandableRecord, isPending, onPendingChange } from "#app/model/pendingCommands";

interface WaitProps {
  record: CommandableRecord;
  /** The one whose commands count; without it, all to this record do. */
  button?: string;
  /** It turns as long as this holds, too. */
  also?: boolean;
}

/** The ring round a disc or a button, inside which it stands: from the tap until the command is answered or has failed. */
export function PendingSpinner({ record, button, also = false }: WaitProps) {
  const isWaiting = useSyncExternalStore(onPendingChange, () => isPending(record, button));
  return isWaiting || also ? <span className="wait" /> : null;
}
