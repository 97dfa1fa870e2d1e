import type { ReactNode } from "react";
import { usePress } from "#app/widgets/hooks/usePress";
import { Plate } from "./Wall";
import "./AdapterPlate.css";

/** A panel adapter: eight keys with nothing on them but their names. */
export const AdapterPlate = ({ children }: { children: ReactNode }) => <Plate form="eight">{children}</Plate>;

interface AdapterKeyProps {
  name: string;
  /** It has something to do. */
  isSet: boolean;
  tap(): void;
  hold(): void;
}

export const AdapterKey = ({ name, isSet, tap, hold }: AdapterKeyProps) => (
  <button type="button" className={isSet ? "set" : ""} {...usePress(tap, hold)}>
    <span className="one">{name}</span>
  </button>
);
