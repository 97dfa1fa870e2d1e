import { useState } from "react";
import { toggleItem } from "#app/base/toggleItem";

/** State of collapsible sections. `foldOf` returns props for `SectionHead`. */
export function useCollapsibleSections(initiallyCollapsed: readonly string[] = []) {
  const [collapsed, setCollapsed] = useState(initiallyCollapsed);
  const foldOf = (key: string) => ({
    isOpen: !collapsed.includes(key),
    toggle: () => setCollapsed(toggleItem(collapsed, key)),
  });
  return { foldOf, openAll: () => setCollapsed([]) };
}
