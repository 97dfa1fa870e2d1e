import { useState } from "react";
import { flipped } from "#app/base/flipped";

/** Sections that start open, but for those named; what `foldOf` gives is for their `SectionHead`. */
export function useFolds(folded: readonly string[] = []) {
  const [closed, setClosed] = useState(folded);
  const foldOf = (key: string) => ({
    isOpen: !closed.includes(key),
    toggle: () => setClosed(flipped(closed, key)),
  });
  return { foldOf, openAll: () => setClosed([]) };
}
