import { useState } from "react";

/** Sections that start open, but for those named; what `foldOf` gives is for their `SectionHead`. */
export function useFolds(folded: readonly string[] = []) {
  const [closed, setClosed] = useState(folded);
  const foldOf = (key: string) => {
    const isOpen = !closed.includes(key);
    return { isOpen, toggle: () => setClosed(isOpen ? [...closed, key] : closed.filter((other) => other !== key)) };
  };
  return { foldOf, openAll: () => setClosed([]) };
}
