import { useSyncExternalStore } from "react";
import { type CommandableRecord, isPending, onPendingChange } from "#app/model/pendingCommands";

interface PendingSpinnerProps {
  record: CommandableRecord;
  /** Shows only commands of this button. Defaults to all commands to the record. */
  button?: string;
  /** Also shows the spinner while this is true. */
  also?: boolean;
}

/** A spinner around the icon or button that contains it, from the tap until the command has succeeded or failed. */
export function PendingSpinner({ record, button, also = false }: PendingSpinnerProps) {
  const isWaiting = useSyncExternalStore(onPendingChange, () => isPending(record, button));
  return isWaiting || also ? <span className="wait" /> : null;
}
