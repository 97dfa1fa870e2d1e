import type { ReactNode } from "react";
import type { Wave } from "#app/catalogue/panels/lcdPanel";
import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import { PanelFace } from "./PanelCarousel";
import "./LcdFace.css";

/** Ids of the buttons that are wide enough to have their icon next to the name, by the number of buttons. */
const WIDE: Record<number, number[]> = { 3: [1, 2], 4: [2, 3], 5: [2], 6: [1, 2, 3, 6] };

export const isWideKey = (keyId: number, count: number): boolean => WIDE[count]?.includes(keyId) ?? false;

interface LcdPlateProps {
  /** The screen's buttons (1 to 6), in the order of their ids. The panel lays them out. */
  children: ReactNode;
  /** CSS class for the layout: "n4" for four buttons, "new" for a screen that doesn't exist yet. */
  layoutClass: string;
}

/** A screen of an LCD panel. */
export const LcdFace = ({ layoutClass, children }: LcdPlateProps) => (
  <PanelFace layoutClass="lcd">
    <div className={`glass ${layoutClass}`}>{children}</div>
  </PanelFace>
);

interface LcdKeyViewProps {
  name: string;
  picture?: string | undefined;
  isWide?: boolean;
  /** Whether the button has no action yet. */
  isPale?: boolean;
  waves?: readonly Wave[];
  tap(): void;
  longPress?: (() => void) | undefined;
}

export const LcdKeyView = ({
  name,
  picture,
  isWide = false,
  isPale = false,
  waves = [],
  tap,
  longPress,
}: LcdKeyViewProps) => (
  <button type="button" className={`${isWide ? "beside" : ""} ${isPale ? "pale" : ""}`} {...usePress(tap, longPress)}>
    {picture && <Picture name={picture} />}
    <span className="one">{name}</span>
    {waves.map((wave) => (
      <Picture key={wave} name={`swipe_${wave}`} className={`wave ${wave}`} />
    ))}
  </button>
);
