import type { ComponentProps, ReactNode } from "react";
import { Picture } from "./Picture";
import "./RoundKey.css";

interface RoundKeyProps extends Omit<ComponentProps<"button">, "type" | "children"> {
  /** Shown below the icon, and read by screen readers. `isBare` hides it, if the icon is clear enough. */
  label: string;
  isBare?: boolean;
  picture: string;
  pictureClass?: string;
  /** Rendered on the round background, such as a `PendingSpinner`. */
  children?: ReactNode;
}

/** A round button with an icon. Several in a row need a parent with the class `rounds`. */
export const RoundKey = ({ label, isBare, picture, pictureClass, className = "", children, ...own }: RoundKeyProps) => (
  <button type="button" className={`round ${className}`} aria-label={label} {...own}>
    <span className="disc">
      <Picture name={picture} className={pictureClass} />
      {children}
    </span>
    {!isBare && <span className="one">{label}</span>}
  </button>
);
