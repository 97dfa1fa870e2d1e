import type { SunTrigger, TimingTrigger } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface TimingListInputs {
  timingArray: readonly (TimingTrigger | SunTrigger)[];
  /** "scene" hides sunrise and sunset. */
  type?: "scene";
  /** Called with the complete new list when the user saves. */
  getTriggerArray(list: (TimingTrigger | SunTrigger)[]): void;
}

/** Opens the page on which the user edits the timers of a scene or linkage. */
export const openTimingList = opener("SceneTimingList");
