import { useState } from "react";
import { useAppEvent } from "./useAppEvent";

/** Returns `overflowY` for a tab's list, which must not scroll while the speech ball is dragged over it. */
export function useTabScroll(): "auto" | "hidden" {
  const [canScroll, setCanScroll] = useState(true);
  useAppEvent("speechballDragStart", () => setCanScroll(false));
  useAppEvent("speechballDragEnd", () => setCanScroll(true));
  return canScroll ? "auto" : "hidden";
}
