import type { Area, Size } from "#app/platform/photos";

/** The part of a photo that is under the crop frame. */
interface PhotoView {
  /** Pixel of the photo in the center of the frame. */
  x: number;
  y: number;
  /** 1 is the smallest size that fills the frame. */
  zoom: number;
}

export const MAX_ZOOM = 5;

export const scaleOf = (photo: Size, frame: Size, zoom: number): number =>
  zoom * Math.max(frame.width / photo.width, frame.height / photo.height);

const clamp = (min: number, value: number, max: number): number => Math.max(min, Math.min(value, max));

/** Returns the initial view: the center of the photo at the smallest zoom. */
export const initialView = ({ width, height }: Size): PhotoView => ({ x: width / 2, y: height / 2, zoom: 1 });

interface Point {
  x: number;
  y: number;
}

/**
 * Movement of a finger, or of the midpoint of two, relative to the center of the frame. `growth` is the factor of the
 * zoom.
 */
export interface Gesture {
  from: Point;
  to: Point;
  growth: number;
}

/** Returns the view after a move. The photo stays under the fingers, unless the frame would extend beyond the photo. */
export function moveView(photo: Size, frame: Size, view: PhotoView, { from, to, growth }: Gesture): PhotoView {
  const previousScale = scaleOf(photo, frame, view.zoom);
  const zoom = clamp(1, view.zoom * growth, MAX_ZOOM);
  const scale = scaleOf(photo, frame, zoom);
  const centerOn = (axis: "x" | "y", length: number, window: number) => {
    const half = window / scale / 2;
    return clamp(half, view[axis] + from[axis] / previousScale - to[axis] / scale, length - half);
  };
  return { x: centerOn("x", photo.width, frame.width), y: centerOn("y", photo.height, frame.height), zoom };
}

/** Returns the area under the frame, in pixels of the photo. */
export function croppedArea(photo: Size, frame: Size, { x, y, zoom }: PhotoView): Area {
  const scale = scaleOf(photo, frame, zoom);
  const [width, height] = [frame.width / scale, frame.height / scale];
  return { x: x - width / 2, y: y - height / 2, width, height };
}
