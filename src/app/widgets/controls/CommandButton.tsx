import type { HomeRecord } from "#app/base/records";
import { markPending } from "#app/model/pendingCommands";
import { PendingSpinner } from "./PendingSpinner";
import { SwitchButton } from "./SwitchButton";

interface CommandButtonProps {
  record: HomeRecord;
  label: string;
  /** Whether the device reports the state that this button sets. */
  isHighlighted: boolean;
  /** Identifies the button among those of the record. Defaults to the label. */
  id?: string;
  /** Must call `done` when the command has succeeded or failed. */
  send(done: () => void): void;
}

/**
 * A button that sends a command to a device. It shows a spinner while the command is pending, but can still be tapped.
 */
export const CommandButton = ({ record, label, isHighlighted, id = label, send }: CommandButtonProps) => (
  <SwitchButton name={label} status={isHighlighted} ClickCallBack={() => send(markPending(record, id))}>
    <PendingSpinner record={record} button={id} />
  </SwitchButton>
);
