import type { HomeRecord } from "#app/base/records";
import { markPending } from "#app/model/pendingCommands";
import { PendingSpinner } from "./PendingSpinner";
import { SwitchButton } from "./SwitchButton";

interface CommandButtonProps {
  record: HomeRecord;
  label: string;
  /** The device reports the state that this button stands for. */
  lit: boolean;
  /** Tells the buttons of a record apart where labels don't. */
  id?: string;
  /** Calls `done` once the command is answered or has failed. */
  send(done: () => void): void;
}

/** A button that sends a device a command. Until the end of that a ring turns round it; a tap sends all the same. */
export const CommandButton = ({ record, label, lit, id = label, send }: CommandButtonProps) => (
  <SwitchButton name={label} status={lit} ClickCallBack={() => send(markPending(record, id))}>
    <PendingSpinner record={record} button={id} />
  </SwitchButton>
);
