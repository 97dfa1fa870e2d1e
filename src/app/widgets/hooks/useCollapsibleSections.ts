import { useState } from "react";
import { toggleItem } from "#app/base/toggleItem";

/**
 * State of collapsible sections: all but those in `folded` start expanded. `foldOf` returns props for `SectionHead`.
 */
export function useCollapsibleSections(folded: readonly string[] = []) {
  const [closed, setClosed] = useState(folded);
  const foldOf = (key: string) => ({
    isOpen: !closed.includes(key),
    toggle: () => setClosed(toggleItem(closed, key)),
  });
  return { foldOf, openAll: () => setClosed([]) };
}
