import type { SunTrigger, TimingTrigger } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface TimingList {
  timingArray: readonly (TimingTrigger | SunTrigger)[];
  /** "scene": without sunrise and sunset. */
  type?: "scene";
  /** Gets the whole new list once the user has saved it. */
  getTriggerArray(list: (TimingTrigger | SunTrigger)[]): void;
}

/** Lets the user say when a scene or a linkage runs by itself. */
export const openTimingList = opener("SceneTimingList");
