import type { TimingRow } from "#app/automation/timerText";
import type { Navigator } from "#app/navigation/stack";

export interface TimerEdit {
  /** The timer to change; without it a new one. */
  timing?: TimingRow;
  getTiming(row: TimingRow): void;
}

export const openTimer = (navigator: Navigator, edit: TimerEdit): void =>
  navigator.push({ name: "SceneSetTiming", component: "SceneSetTiming", params: edit });
