import type { KeyboardEvent } from "react";

/** Moves the focus in a menu or list by the arrow keys, because screen readers tell their users to press these. */
export function moveByArrows(event: KeyboardEvent): void {
  const items = [...event.currentTarget.querySelectorAll<HTMLElement>("[role=menuitem], [role=option]")];
  const index = items.indexOf(document.activeElement as HTMLElement);
  const next = { ArrowDown: (index + 1) % items.length, ArrowUp: Math.max(index - 1, -1) }[event.key];
  if (next === undefined || items.length === 0) return;
  event.preventDefault();
  items.at(next)?.focus();
}
