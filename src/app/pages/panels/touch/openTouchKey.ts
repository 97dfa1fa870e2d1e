import type { DeviceRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";
import type { KeyEntry } from "./touchKeys";

export interface TouchKeyEdit {
  panel: DeviceRecord;
  channel: number;
  /** What the key does so far. */
  entry: KeyEntry;
  /** Gets what it shall do; the page closes next. */
  done(entry: KeyEntry): void;
}

/** Lets the user say what one key of a touch panel does. */
export const openTouchKey = opener("TouchPanelEditPage");
