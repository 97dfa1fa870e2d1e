import { Children, type ReactNode, useState } from "react";
import { Pager } from "#app/widgets/frames/Pager";
import "./PanelCarousel.css";

interface PanelCarouselProps {
  /** The panel, or one element for each of its screens. */
  children: ReactNode;
  note?: string | undefined;
}

/** Page width (pixels), which leaves a part of the next page visible. */
const PAGE_WIDTH = 300;

/**
 * Shows a panel as it looks on the wall. Several screens are next to each other, and the user can swipe between them.
 */
export function PanelCarousel({ children, note }: PanelCarouselProps) {
  const [page, setPage] = useState(0);
  const plates = Children.toArray(children);
  return (
    <div className="wall">
      {plates.length > 1 ? (
        <Pager at={page} onTurn={setPage} pageWidth={PAGE_WIDTH}>
          {plates}
        </Pager>
      ) : (
        plates
      )}
      {note && <p>{note}</p>}
    </div>
  );
}

interface PanelFaceProps {
  /** CSS class for the layout of the buttons. Each family of panels has a stylesheet. */
  layoutClass: string;
  children: ReactNode;
}

/** A panel, or one of its screens. */
export const PanelFace = ({ layoutClass, children }: PanelFaceProps) => (
  <div className={`plate ${layoutClass}`}>{children}</div>
);
