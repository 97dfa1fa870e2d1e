import { useState } from "react";
import type { DeviceRecord, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { type TerminalScreen, terminalScreens } from "#app/catalogue/panels/terminalPanel";

export interface ShownScreen {
  /** Absent while there is none. */
  screen: TerminalScreen | undefined;
  choose(screenId: Id): void;
}

/** Which screen of a panel is shown: at first, and once the chosen one is gone, `home`, or else the first. */
export function useShownScreen(panel: DeviceRecord, home?: Id): ShownScreen {
  const screens = terminalScreens(panel);
  const [chosen, choose] = useState<Id>();
  const find = (id: Id | undefined) => screens.find(({ screen_id }) => sameId(screen_id, id));
  const screen = find(chosen) ?? (home === undefined ? screens[0] : find(home));
  // Its id may be given out again: a new screen isn't the one that was chosen.
  if (screen?.screen_id !== chosen) choose(screen?.screen_id);
  return { screen, choose };
}
