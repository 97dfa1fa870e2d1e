import type { ReactNode } from "react";
import "./ImageFrame.css";

interface ImageFrameProps {
  address?: string | undefined;
  /** The image itself, if it has no address yet. */
  children?: ReactNode;
}

/** An external image, cropped to a frame whose size the page sets. Without an image, the frame is empty. */
export const ImageFrame = ({ address, children }: ImageFrameProps) => (
  <span className="shot">{address ? <img src={address} alt="" loading="lazy" draggable={false} /> : children}</span>
);
