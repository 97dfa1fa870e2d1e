import type { Fields, HomeRecord } from "#app/base/records";
import { CommandButton } from "./CommandButton";
import { sendDeviceCommand } from "./sendDeviceCommand";

interface Choice {
  label: string;
  /** Whether the device reports the state that this button sets. */
  isHighlighted: boolean;
  command: Fields;
}

/**
 * The footer of a control view: buttons that each send one command. All can be tapped at any time, also the lit one.
 */
export const CommandButtons = ({ record, buttons }: { record: HomeRecord; buttons: Choice[] }) => (
  <div className="commands">
    {buttons.map(({ label, isHighlighted, command }) => (
      <CommandButton
        key={label}
        record={record}
        label={label}
        isHighlighted={isHighlighted}
        send={(done) => sendDeviceCommand(record, command, done)}
      />
    ))}
  </div>
);
