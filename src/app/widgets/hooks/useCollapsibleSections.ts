import { useState } from "react";
import { toggleItem } from "#app/base/toggleItem";

/** Sections that start open, but for those named; what `foldOf` gives is for their `SectionHead`. */
export function useCollapsibleSections(folded: readonly string[] = []) {
  const [closed, setClosed] = useState(folded);
  const foldOf = (key: string) => ({
    isOpen: !closed.includes(key),
    toggle: () => setClosed(toggleItem(closed, key)),
  });
  return { foldOf, openAll: () => setClosed([]) };
}
