import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import "./VirtualizedList.css";

interface SectionHeadProps {
  name: string;
  isOpen: boolean;
  toggle(): void;
  /** Buttons at its right, for all that stands under it. */
  children?: ReactNode;
}

/** A heading that opens and closes what stands under it. */
export const SectionHead = ({ name, isOpen, toggle, children }: SectionHeadProps) => (
  <div className="sectionhead">
    <button type="button" aria-expanded={isOpen} onClick={toggle}>
      <span className="one">{name}</span>
      <Picture name={isOpen ? "common_down" : "common_click_right"} size={20} />
    </button>
    {children}
  </div>
);
