import type { ReactNode } from "react";
import { Picture } from "./Picture";
import "./Readout.css";

/** A value that a device reports, with its name. */
export interface Reading {
  name: string;
  /** Icon shown instead of the name. */
  picture?: string;
  value: unknown;
  unit?: string;
  /** The device has a fault: the value is highlighted. */
  isBad?: boolean;
}

/** Screen readers read the large readings when they change. */
const Readings = ({ readings, isLarge = false }: { readings: readonly Reading[]; isLarge?: boolean }) => (
  <dl className={isLarge ? "large" : ""} aria-live={isLarge ? "polite" : undefined}>
    {readings.map(({ name, picture, value, unit, isBad }) => (
      <div key={name}>
        <dt>{picture ? <Picture name={picture} /> : name}</dt>
        <dd className={/\d/.test(String(value)) ? "" : "word"}>
          {isBad ? <b className="bad">{String(value)}</b> : String(value)}
          {unit && <small>{unit}</small>}
        </dd>
      </div>
    ))}
  </dl>
);

interface ReadoutProps {
  /** Whether the device runs. The background is filled then, like its icon on the card. */
  isOn: boolean;
  small: readonly Reading[];
  large: readonly Reading[];
  /** Rendered at the right edge, for a control that belongs to the readings. */
  end?: ReactNode;
}

/** The readings of a device that heats, cools or ventilates: the most important ones are large, on the right. */
export const Readout = ({ isOn, small, large, end }: ReadoutProps) => (
  <div className={isOn ? "readout" : "readout off"}>
    <Readings readings={small} />
    <Readings readings={large} isLarge />
    {end}
  </div>
);
