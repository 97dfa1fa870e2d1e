import type { Fields, HomeRecord } from "#app/base/records";
import { CommandButton } from "./CommandButton";
import { sendDeviceCommand } from "./sendDeviceCommand";

interface Choice {
  label: string;
  /** Whether the device reports the state that this button sets. */
  lit: boolean;
  command: Fields;
}

/**
 * The footer of a control view: buttons that each send one command. All can be tapped at any time, also the lit one.
 */
export const CommandButtons = ({ record, buttons }: { record: HomeRecord; buttons: Choice[] }) => (
  <div className="commands">
    {buttons.map(({ label, lit, command }) => (
      <CommandButton
        key={label}
        record={record}
        label={label}
        lit={lit}
        send={(done) => sendDeviceCommand(record, command, done)}
      />
    ))}
  </div>
);
