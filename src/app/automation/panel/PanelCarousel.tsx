import { Children, type ReactNode, useState } from "react";
import { Pager } from "#app/widgets/frames/Pager";
import "./PanelCarousel.css";

interface WallProps {
  /** The panel, or each of its screens. */
  children: ReactNode;
  note?: string | undefined;
}

/** Of the page beside it a screen lets a little be seen. */
const PAGE = 300;

/** Where a panel hangs, as its owner sees it; several screens stand side by side. */
export function PanelCarousel({ children, note }: WallProps) {
  const [at, turn] = useState(0);
  const plates = Children.toArray(children);
  return (
    <div className="wall">
      {plates.length > 1 ? (
        <Pager at={at} onTurn={turn} pageWidth={PAGE}>
          {plates}
        </Pager>
      ) : (
        plates
      )}
      {note && <p>{note}</p>}
    </div>
  );
}

interface PlateProps {
  /** How its keys are laid out; each family has a sheet of its own. */
  form: string;
  children: ReactNode;
}

/** One panel, or one screen of it. */
export const PanelFace = ({ form, children }: PlateProps) => <div className={`plate ${form}`}>{children}</div>;
