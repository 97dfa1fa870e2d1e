import { Fragment, type ReactNode } from "react";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { PanelFace } from "./PanelCarousel";
import "./TouchPlate.css";

interface TouchPlateProps {
  /** Its keys as they lie on the wall, two in a row; 0 is a free place. */
  places: readonly number[];
  /** Draws one of them. */
  children(key: number): ReactNode;
}

/** A panel of one to four keys that are touched. */
export const TouchPlate = ({ places, children }: TouchPlateProps) => (
  <PanelFace form="touch">
    {places.map((key, place) => (key ? <Fragment key={place}>{children(key)}</Fragment> : <i key={place} />))}
  </PanelFace>
);

interface TouchKeyProps {
  picture: string;
  /** What it does. */
  name: string;
  /** Where keys are chosen: whether this one is. */
  isChosen?: boolean;
  tap(): void;
}

export const TouchKey = ({ picture, name, isChosen, tap }: TouchKeyProps) => (
  <button type="button" aria-pressed={isChosen} onClick={tap}>
    <span className="face">
      <Picture name={picture} />
      {isChosen !== undefined && <SelectionMark isSelected={isChosen} />}
    </span>
    <span className="one">{name}</span>
  </button>
);
