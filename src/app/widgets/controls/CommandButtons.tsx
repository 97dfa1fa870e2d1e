import type { Fields, HomeRecord } from "../../base/records";
import { SwitchButton } from "./SwitchButton";
import { Wait } from "./Wait";
import { writeFunction } from "./writeFunction";

interface CommandButton {
  label: string;
  /** The device reports the state that this button stands for. */
  lit: boolean;
  command: Fields;
}

/** A row of buttons that each send one command. Any of them may be tapped any time, also the lit one. */
export function CommandButtons({ record, buttons }: { record: HomeRecord; buttons: CommandButton[] }) {
  return (
    <div className="commands">
      {buttons.map(({ label, lit, command }, place) => (
        <SwitchButton key={place} name={label} status={lit} ClickCallBack={() => writeFunction(record, command)}>
          <Wait record={record} command={command} />
        </SwitchButton>
      ))}
    </div>
  );
}
