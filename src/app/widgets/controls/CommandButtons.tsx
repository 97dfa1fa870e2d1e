import type { Fields, HomeRecord } from "#app/base/records";
import { CommandButton } from "./CommandButton";
import { sendDeviceCommand } from "./sendDeviceCommand";

interface Choice {
  label: string;
  /** The device reports the state that this button stands for. */
  lit: boolean;
  command: Fields;
}

/** The foot of a control view: buttons that each send one command. Any may be tapped any time, also the lit one. */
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
