import type { ComponentProps, ReactNode } from "react";
import { Picture } from "./Picture";
import "./RoundKey.css";

interface RoundKeyProps extends Omit<ComponentProps<"button">, "type" | "children"> {
  /** Stands under the picture, unless that says enough. */
  label: string;
  isBare?: boolean;
  picture: string;
  pictureClass?: string;
  /** What else lies in the disc. */
  children?: ReactNode;
}

/** A round key with a picture. Several stand in a row `.rounds`. */
export const RoundKey = ({ label, isBare, picture, pictureClass, className = "", children, ...own }: RoundKeyProps) => (
  <button type="button" className={`round ${className}`} aria-label={label} {...own}>
    <span className="disc">
      <Picture name={picture} className={pictureClass} />
      {children}
    </span>
    {!isBare && <span className="one">{label}</span>}
  </button>
);
