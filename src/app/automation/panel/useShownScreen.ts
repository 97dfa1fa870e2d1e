import { useState } from "react";
import type { DeviceRecord, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { type TerminalScreen, terminalScreens } from "#app/catalogue/panels/terminalPanel";

export interface ShownScreen {
  /** `undefined` while the panel has no screen. */
  screen: TerminalScreen | undefined;
  choose(screenId: Id): void;
}

/**
 * Returns the current screen of a panel. At first, and after the selected screen was deleted, this is `home`, or the
 * first one if `home` is omitted.
 */
export function useShownScreen(panel: DeviceRecord, home?: Id): ShownScreen {
  const screens = terminalScreens(panel);
  const [selected, choose] = useState<Id>();
  const find = (id: Id | undefined) => screens.find(({ screen_id }) => sameId(screen_id, id));
  const screen = find(selected) ?? (home === undefined ? screens[0] : find(home));
  // Forget the id of a deleted screen: a new screen could get the same one.
  if (screen?.screen_id !== selected) choose(screen?.screen_id);
  return { screen, choose };
}
