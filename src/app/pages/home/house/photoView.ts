import type { Area, Size } from "#app/platform/photos";

/** Which part of a photo lies under the frame. */
interface PhotoView {
  /** The photo's dot in the middle of the frame. */
  x: number;
  y: number;
  /** 1: as small as still fills the frame. */
  zoom: number;
}

export const LARGEST_ZOOM = 5;

export const scaleOf = (photo: Size, frame: Size, zoom: number): number =>
  zoom * Math.max(frame.width / photo.width, frame.height / photo.height);

const between = (least: number, value: number, most: number): number => Math.max(least, Math.min(value, most));

/** The photo in the middle, as much of it as the frame can show. */
export const wholeView = ({ width, height }: Size): PhotoView => ({ x: width / 2, y: height / 2, zoom: 1 });

interface Point {
  x: number;
  y: number;
}

/** A finger, or the middle of two, went `from` one place `to` another, measured from the middle of the frame. */
export interface Move {
  from: Point;
  to: Point;
  growth: number;
}

/** The view after a move: what was under the fingers still is, unless the frame would stand out over the photo. */
export function moveView(photo: Size, frame: Size, view: PhotoView, { from, to, growth }: Move): PhotoView {
  const before = scaleOf(photo, frame, view.zoom);
  const zoom = between(1, view.zoom * growth, LARGEST_ZOOM);
  const scale = scaleOf(photo, frame, zoom);
  const place = (axis: "x" | "y", length: number, window: number) => {
    const half = window / scale / 2;
    return between(half, view[axis] + from[axis] / before - to[axis] / scale, length - half);
  };
  return { x: place("x", photo.width, frame.width), y: place("y", photo.height, frame.height), zoom };
}

/** What the frame shows, in the photo's dots. */
export function areaOf(photo: Size, frame: Size, { x, y, zoom }: PhotoView): Area {
  const scale = scaleOf(photo, frame, zoom);
  const [width, height] = [frame.width / scale, frame.height / scale];
  return { x: x - width / 2, y: y - height / 2, width, height };
}
