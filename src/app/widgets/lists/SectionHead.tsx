import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import "./VirtualizedList.css";

interface SectionHeadProps {
  name: string;
  isOpen: boolean;
  toggle(): void;
  /** Buttons on the right, for the whole section. */
  children?: ReactNode;
}

/** The heading of a collapsible section. */
export const SectionHead = ({ name, isOpen, toggle, children }: SectionHeadProps) => (
  <div className="sectionhead">
    <button type="button" aria-expanded={isOpen} onClick={toggle}>
      <span className="one">{name}</span>
      <Picture name={isOpen ? "common_down" : "common_click_right"} size={20} />
    </button>
    {children}
  </div>
);
