import type { DeviceRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";
import type { TouchKeyEntry } from "./touchKeys";

export interface TouchKeyInputs {
  panel: DeviceRecord;
  channel: number;
  /** The current function of the button. */
  entry: TouchKeyEntry;
  /** Called with its new function. The page closes afterwards. */
  done(entry: TouchKeyEntry): void;
}

/** Opens the page for selecting what a button of a touch panel does. */
export const openTouchKey = opener("TouchPanelEditPage");
