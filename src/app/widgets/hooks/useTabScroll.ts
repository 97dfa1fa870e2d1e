import { useState } from "react";
import { useAppEvent } from "./useAppEvent";

/** `overflowY` of a tab's list: it stands still while the speech ball is dragged over it. */
export function useTabScroll(): "auto" | "hidden" {
  const [canScroll, setCanScroll] = useState(true);
  useAppEvent("speechballDragStart", () => setCanScroll(false));
  useAppEvent("speechballDragEnd", () => setCanScroll(true));
  return canScroll ? "auto" : "hidden";
}
