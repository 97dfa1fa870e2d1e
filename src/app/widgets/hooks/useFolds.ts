import { useState } from "react";

/** Sections that all start open; what `foldOf` gives is for their `SectionHead`. */
export function useFolds() {
  const [closed, setClosed] = useState<readonly string[]>([]);
  const foldOf = (key: string) => {
    const isOpen = !closed.includes(key);
    return { isOpen, toggle: () => setClosed(isOpen ? [...closed, key] : closed.filter((other) => other !== key)) };
  };
  return { foldOf, openAll: () => setClosed([]) };
}
