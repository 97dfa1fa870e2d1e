import { Fragment, type ReactNode } from "react";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { PanelFace } from "./PanelCarousel";
import "./TouchFace.css";

interface TouchPlateProps {
  /** Button numbers by their position on the panel, two per row. 0 is an empty position. */
  places: readonly number[];
  /** Renders the button with this number. */
  children(key: number): ReactNode;
}

/** A touch panel with one to four buttons. */
export const TouchFace = ({ places, children }: TouchPlateProps) => (
  <PanelFace layoutClass="touch">
    {places.map((key, index) => (key ? <Fragment key={index}>{children(key)}</Fragment> : <i key={index} />))}
  </PanelFace>
);

interface TouchKeyProps {
  picture: string;
  /** Name of the button's action. */
  name: string;
  /** Whether the button is selected. Omit if the user can't select buttons here. */
  isSelected?: boolean;
  tap(): void;
}

export const TouchKey = ({ picture, name, isSelected, tap }: TouchKeyProps) => (
  <button type="button" aria-pressed={isSelected} onClick={tap}>
    <span className="face">
      <Picture name={picture} />
      {isSelected !== undefined && <SelectionMark isSelected={isSelected} />}
    </span>
    <span className="one">{name}</span>
  </button>
);
