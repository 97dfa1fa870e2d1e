import { Fragment } from "react";
import { appText } from "#app/translation/appText";
import { Wheel } from "./Wheel";
import "./Wheels.css";

export interface WheelColumn {
  /** Label for screen readers. */
  label: string;
  /** The texts to select from. */
  items: readonly string[];
  /** Shown after each text. */
  unit?: string;
  /** Whether the first item follows the last. */
  loop?: boolean;
  /** Shown between this column and the next. */
  separator?: string;
}

interface WheelsProps {
  columns: readonly WheelColumn[];
  /** The selected text of each column. If the parent doesn't change them after a turn, the wheel turns back. */
  selected: readonly string[];
  /** Uses lower lines for pages with little space, so that the neighboring lines can still be read. */
  isLow?: boolean;
  /** Called with the texts of all columns after one was turned. */
  onTurn(chosen: string[]): void;
}

/** Returns the index of a text, or of the closest number if the text isn't in the list (a value out of range). */
function indexOfText(text: string | undefined, items: readonly string[]): number {
  const index = items.indexOf(text!);
  if (index >= 0) return index;
  const distances = items.map((item) => Math.abs(Number(item) - Number(text)));
  return Math.max(0, distances.indexOf(Math.min(...distances)));
}

/** Wheels side by side. */
export const Wheels = ({ columns, selected, isLow, onTurn }: WheelsProps) => (
  <div className={isLow ? "wheels low" : "wheels"}>
    {columns.map(({ label, items, unit = "", loop, separator }, column) => (
      <Fragment key={column}>
        <Wheel
          label={appText(label)}
          items={items.map((item) => appText(item) + appText(unit))}
          at={indexOfText(selected[column], items)}
          loop={loop}
          line={isLow ? 34 : 44}
          onTurn={(index) => onTurn(Object.assign([...selected], { [column]: items[index] }))}
        />
        {column < columns.length - 1 && <b>{separator}</b>}
      </Fragment>
    ))}
  </div>
);
