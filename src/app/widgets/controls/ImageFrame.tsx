import type { ReactNode } from "react";
import "./ImageFrame.css";

interface ShotProps {
  address?: string | undefined;
  /** The picture itself, where it has no address yet. */
  children?: ReactNode;
}

/** A picture from outside, cut to the frame that its page gives it. While there is none, the frame is there. */
export const ImageFrame = ({ address, children }: ShotProps) => (
  <span className="shot">{address ? <img src={address} alt="" loading="lazy" draggable={false} /> : children}</span>
);
