import { type ReactNode, useState } from "react";
import type { Fields, HomeRecord } from "#app/base/records";
import { _getSwitchState } from "#app/catalogue/switchState";
import { isOffline } from "#app/model/isOffline";
import { markPending } from "#app/model/pendingCommands";
import { appText } from "#app/translation/appText";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { type Reading, Readout } from "#app/widgets/controls/Readout";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { BottomSelectedModal, type Choice } from "#app/widgets/dialogs/BottomSelectedModal";
import "./climate.css";

/** Command to send after a tap, `undefined` if it was rejected. */
type Command = Fields | undefined;

interface ClimateChoice extends Choice {
  value: unknown;
}

export interface RoundButton {
  /** Shown below the icon, unless `isBare`. */
  label: string;
  isBare?: boolean;
  /** Identifies the button. Needed if the label changes with the state; defaults to the label. */
  id?: string;
  picture: string;
  /**
   * Whether the device reports the state that this button sets. If defined, the button is large and its icon shows that
   * state.
   */
  isLit?: boolean;
  /**
   * Switches the device on and off. The button is filled while the device is on, and screen readers read the state
   * with it.
   */
  isPower?: boolean;
  /** Called on a tap, for actions that aren't commands. */
  press?(): void;
  command?(): Command;
  /** Lets the user select a value in a bottom sheet first. */
  choiceSheet?: {
    title: string;
    choices: readonly ClimateChoice[];
    /** Title of the value that the device reports. */
    current: string;
    open?(): void;
    command(value: never): Command;
  };
}

const idOf = ({ id, label }: RoundButton): string => id ?? label;

const isFree = (row: readonly (RoundButton | undefined)[] = [], column: number): boolean =>
  column < row.length && !row[column];

function classOf({ isLit, isPower }: RoundButton, isOn: boolean, isHigh: boolean): string {
  if (isLit !== undefined) return "big";
  return [isPower && isOn && "lit", isHigh && "high"].filter(Boolean).join(" ");
}

interface ClimatePanelProps {
  record: HomeRecord;
  /** Values that the device reports: small ones on the left, the most important ones large on the right. */
  readings?: { small: readonly Reading[]; large: readonly Reading[] };
  /** Rows of buttons. Above an empty position a button is as high as both rows. */
  buttons: readonly (readonly (RoundButton | undefined)[])[];
  /** Rows below the buttons. */
  children?: ReactNode;
}

/**
 * Control view of a device that heats, cools or ventilates: shows what it reports, and sends commands. Each kind of
 * device passes its own values and buttons.
 */
export function ClimatePanel({ record, readings, buttons, children }: ClimatePanelProps) {
  const [asking, setAsking] = useState<string>();
  const openSheet = buttons.flat().find((button) => button && idOf(button) === asking)?.choiceSheet;
  const send = (id: string, command: Command) => {
    if (command) sendDeviceCommand(record, command, markPending(record, id));
  };
  const press = (button: RoundButton) => {
    const { choiceSheet, press, command } = button;
    press?.();
    if (command) send(idOf(button), command());
    if (!choiceSheet) return;
    choiceSheet.open?.();
    setAsking(idOf(button));
  };
  const choose = ({ value }: ClimateChoice) => {
    setAsking(undefined);
    send(asking!, openSheet!.command(value as never));
  };
  const isOn = _getSwitchState(record) && !isOffline(record);
  return (
    <div className="climate">
      {readings && <Readout isOn={isOn} {...readings} />}
      {buttons.map((row, index) => (
        <div className="rounds" key={index}>
          {row.map((button, column) =>
            button ? (
              <RoundKey
                key={idOf(button)}
                label={button.label}
                isBare={button.isBare}
                picture={button.picture}
                className={classOf(button, isOn, isFree(buttons[index + 1], column))}
                pictureClass={button.isLit === undefined ? "" : "state"}
                aria-pressed={button.isPower ? isOn : button.isLit}
                onClick={() => press(button)}
              >
                <PendingSpinner record={record} button={idOf(button)} />
              </RoundKey>
            ) : (
              <i key={column} />
            ),
          )}
        </div>
      ))}
      {children}
      {openSheet && (
        <BottomSelectedModal
          isShow
          title={appText(openSheet.title)}
          dataList={openSheet.choices.map((choice) => ({ ...choice, isSelected: choice.title === openSheet.current }))}
          clickAction={choose}
          cancelAction={() => setAsking(undefined)}
        />
      )}
    </div>
  );
}
