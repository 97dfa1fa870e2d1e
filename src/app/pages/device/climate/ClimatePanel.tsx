import { type ReactNode, useState } from "react";
import type { Fields, HomeRecord } from "../../../base/records";
import { isOffline } from "../../../catalogue/isOffline";
import { _getSwitchState } from "../../../catalogue/switchState";
import { sendOff } from "../../../model/onItsWay";
import { appText } from "../../../translation/appText";
import { Picture } from "../../../widgets/controls/Picture";
import { Wait } from "../../../widgets/controls/Wait";
import { writeFunction } from "../../../widgets/controls/writeFunction";
import { BottomSelectedModal, type Choice } from "../../../widgets/dialogs/BottomSelectedModal";
import "./climate.css";

/** A value that the device reports, under its name. */
export interface Reading {
  name: string;
  value: unknown;
  unit?: string;
  /** Something is wrong with the device. */
  isBad?: boolean;
}

/** What a tap has to tell the device; nothing when it was refused. */
type Command = Fields | undefined;

interface ClimateChoice extends Choice {
  value: unknown;
}

export interface RoundButton {
  /** Stands under the picture, unless that says enough. */
  label: string;
  isBare?: boolean;
  /** Where the label changes with the state: what stays. */
  id?: string;
  picture: string;
  /** Whether the device reports the state that this button stands for; it is a large disc then, with a picture of that. */
  isLit?: boolean;
  /** Does something else than telling the device. */
  press?(): void;
  command?(): Command;
  /** Asks first, from below. */
  ask?: { title: string; choices: readonly ClimateChoice[]; open?(): void; command(value: never): Command };
}

const Readings = ({ readings, className }: { readings: readonly Reading[]; className?: string }) => (
  <dl className={className}>
    {readings.map(({ name, value, unit, isBad }) => (
      <div key={name}>
        <dt>{name}</dt>
        <dd className={/\d/.test(String(value)) ? "" : "word"}>
          {isBad ? <b className="bad">{String(value)}</b> : String(value)}
          {unit && <small>{unit}</small>}
        </dd>
      </div>
    ))}
  </dl>
);

const idOf = ({ id, label }: RoundButton): string => id ?? label;

interface ClimatePanelProps {
  record: HomeRecord;
  /** What the device reports: small at the left, what matters most large at the right. */
  readings?: { small: readonly Reading[]; large: readonly Reading[] };
  /** Rows of buttons; a place may stay free. */
  buttons: readonly (readonly (RoundButton | undefined)[])[];
  /** Rows at the foot. */
  children?: ReactNode;
}

/** Shows what a device that heats, cools or airs reports, and tells it more. All of them are this panel with other values and buttons. */
export function ClimatePanel({ record, readings, buttons, children }: ClimatePanelProps) {
  const [asking, setAsking] = useState<string>();
  const ask = buttons.flat().find((button) => button && idOf(button) === asking)?.ask;
  const send = (id: string, command: Command) => {
    if (command) writeFunction(record, command, sendOff(record, id));
  };
  const press = (button: RoundButton) => {
    const { ask, press, command } = button;
    press?.();
    if (command) send(idOf(button), command());
    if (!ask) return;
    ask.open?.();
    setAsking(idOf(button));
  };
  const choose = ({ value }: ClimateChoice) => {
    setAsking(undefined);
    send(asking!, ask!.command(value as never));
  };
  return (
    <div className="climate">
      {readings && (
        <div className={_getSwitchState(record) && !isOffline(record) ? "readout" : "readout off"}>
          <Readings readings={readings.small} />
          <Readings readings={readings.large} className="large" />
        </div>
      )}
      {buttons.map((row, place) => (
        <div className="rounds" key={place}>
          {row.map((button, column) =>
            button ? (
              <button
                type="button"
                key={idOf(button)}
                className={button.isLit === undefined ? "round" : "round big"}
                aria-label={button.label}
                aria-pressed={button.isLit}
                onClick={() => press(button)}
              >
                <span className="disc">
                  <Picture name={button.picture} className={button.isLit === undefined ? "" : "state"} />
                  <Wait record={record} button={idOf(button)} />
                </span>
                {!button.isBare && <span className="one">{button.label}</span>}
              </button>
            ) : (
              <i key={column} />
            ),
          )}
        </div>
      ))}
      {children}
      {ask && (
        <BottomSelectedModal
          isShow
          title={appText(ask.title)}
          dataList={ask.choices}
          clickAction={choose}
          cancelAction={() => setAsking(undefined)}
        />
      )}
    </div>
  );
}
