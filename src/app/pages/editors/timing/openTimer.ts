import type { TimingRow } from "#app/automation/timerText";
import { opener } from "#app/navigation/opener";

export interface TimerInputs {
  /** The timer to edit. Omit to add a new one. */
  timing?: TimingRow;
  getTiming(row: TimingRow): void;
}

export const openTimer = opener("SceneSetTiming");
