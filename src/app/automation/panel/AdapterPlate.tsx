import type { ReactNode } from "react";
import { usePress } from "#app/widgets/hooks/usePress";
import { PanelFace } from "./PanelCarousel";
import "./AdapterPlate.css";

/** A panel adapter: eight keys with nothing on them but their names. */
export const AdapterPlate = ({ children }: { children: ReactNode }) => <PanelFace form="eight">{children}</PanelFace>;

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
