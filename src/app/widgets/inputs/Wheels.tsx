import { Fragment } from "react";
import { appText } from "#app/translation/appText";
import { Wheel } from "./Wheel";
import "./Wheels.css";

export interface WheelColumn {
  /** What it sets, for who can't see it. */
  label: string;
  /** The texts to choose from. */
  items: readonly string[];
  /** Stands after each of them. */
  unit?: string;
  /** The last is followed by the first. */
  loop?: boolean;
  /** Stands between this column and the next. */
  sign?: string;
}

interface WheelsProps {
  columns: readonly WheelColumn[];
  /** One text for each column. Whoever leaves them as they are refuses a turn: the wheel goes back. */
  chosen: readonly string[];
  /** Lower lines, where there is little room: the next ones can be read all the same. */
  isLow?: boolean;
  /** Gets the texts of all columns after one has turned. */
  onTurn(chosen: string[]): void;
}

/** Where the wheel stands for a text; one that isn't there, such as a value out of range, has a neighbour. */
function placeOf(text: string | undefined, items: readonly string[]): number {
  const place = items.indexOf(text!);
  if (place >= 0) return place;
  const ways = items.map((item) => Math.abs(Number(item) - Number(text)));
  return Math.max(0, ways.indexOf(Math.min(...ways)));
}

/** Columns to turn, side by side. */
export const Wheels = ({ columns, chosen, isLow, onTurn }: WheelsProps) => (
  <div className={isLow ? "wheels low" : "wheels"}>
    {columns.map(({ label, items, unit = "", loop, sign }, column) => (
      <Fragment key={column}>
        <Wheel
          label={appText(label)}
          items={items.map((item) => appText(item) + appText(unit))}
          at={placeOf(chosen[column], items)}
          loop={loop}
          line={isLow ? 34 : 44}
          onTurn={(place) => onTurn(Object.assign([...chosen], { [column]: items[place] }))}
        />
        {column < columns.length - 1 && <b>{sign}</b>}
      </Fragment>
    ))}
  </div>
);
