import type { ReactNode } from "react";
import type { Wave } from "#app/catalogue/panels/lcdPanel";
import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import { PanelFace } from "./PanelCarousel";
import "./LcdPlate.css";

/** The keys, by the count of all, that are wide enough to have their picture beside the name. */
const WIDE: Record<number, number[]> = { 3: [1, 2], 4: [2, 3], 5: [2], 6: [1, 2, 3, 6] };

export const isWide = (keyId: number, count: number): boolean => WIDE[count]?.includes(keyId) ?? false;

interface LcdPlateProps {
  /** One to six, in the order of their ids; the plate lays them out. */
  children: ReactNode;
  /** "n4": four keys; "new": a place for a screen that isn't there yet. */
  form: string;
}

/** A screen of an LCD panel. */
export const LcdPlate = ({ form, children }: LcdPlateProps) => (
  <PanelFace form="lcd">
    <div className={`glass ${form}`}>{children}</div>
  </PanelFace>
);

interface LcdKeyViewProps {
  name: string;
  picture?: string | undefined;
  isWide?: boolean;
  /** It does nothing yet. */
  isPale?: boolean;
  waves?: readonly Wave[];
  tap(): void;
  hold?: (() => void) | undefined;
}

export const LcdKeyView = ({
  name,
  picture,
  isWide = false,
  isPale = false,
  waves = [],
  tap,
  hold,
}: LcdKeyViewProps) => (
  <button type="button" className={`${isWide ? "beside" : ""} ${isPale ? "pale" : ""}`} {...usePress(tap, hold)}>
    {picture && <Picture name={picture} />}
    <span className="one">{name}</span>
    {waves.map((wave) => (
      <Picture key={wave} name={`swipe_${wave}`} className={`wave ${wave}`} />
    ))}
  </button>
);
