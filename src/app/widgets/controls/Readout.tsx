import type { ReactNode } from "react";
import { Picture } from "./Picture";
import "./Readout.css";

/** A value that a device reports, beside its name. */
export interface Reading {
  name: string;
  /** Stands for the name. */
  picture?: string;
  value: unknown;
  unit?: string;
  /** Something is wrong with the device. */
  isBad?: boolean;
}

const Readings = ({ readings, className }: { readings: readonly Reading[]; className?: string }) => (
  <dl className={className}>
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
  /** Filled while the device runs, as its disc on the card is. */
  isOn: boolean;
  small: readonly Reading[];
  large: readonly Reading[];
  /** Stands at the right edge: what has to do with the readings. */
  end?: ReactNode;
}

/** What a device that heats, cools or airs is doing: small at the left, what matters most large at the right. */
export const Readout = ({ isOn, small, large, end }: ReadoutProps) => (
  <div className={isOn ? "readout" : "readout off"}>
    <Readings readings={small} />
    <Readings readings={large} className="large" />
    {end}
  </div>
);
