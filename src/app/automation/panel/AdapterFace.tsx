import type { ReactNode } from "react";
import { usePress } from "#app/widgets/hooks/usePress";
import { PanelFace } from "./PanelCarousel";
import "./AdapterFace.css";

/** A panel adapter: eight buttons that show only their names. */
export const AdapterFace = ({ children }: { children: ReactNode }) => (
  <PanelFace layoutClass="eight">{children}</PanelFace>
);

interface AdapterKeyProps {
  name: string;
  /** Whether the button has an action. */
  isSet: boolean;
  tap(): void;
  longPress(): void;
}

export const AdapterKey = ({ name, isSet, tap, longPress }: AdapterKeyProps) => (
  <button type="button" className={isSet ? "set" : ""} {...usePress(tap, longPress)}>
    <span className="one">{name}</span>
  </button>
);
