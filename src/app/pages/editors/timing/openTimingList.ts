import type { SunTrigger, TimingTrigger } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

export interface TimingList {
  timingArray: readonly (TimingTrigger | SunTrigger)[];
  /** "scene": without sunrise and sunset. */
  type?: "scene";
  /** Gets the whole new list once the user has saved it. */
  getTriggerArray(list: (TimingTrigger | SunTrigger)[]): void;
}

/** Lets the user say when a scene or a linkage runs by itself. */
export const openTimingList = (navigator: Navigator, list: TimingList): void =>
  navigator.push({ name: "SceneTimingList", component: "SceneTimingList", params: list });
