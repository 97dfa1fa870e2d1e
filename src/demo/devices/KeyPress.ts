import type { Fields, Id } from "#app/base/records";

/** A device, or one of its channels or indoor units. */
export interface KeyTarget {
  deviceKey: string;
  channel?: Id;
  outdoorAddr?: Id;
  /** Track of a double curtain. Defaults to both. */
  track?: Id;
}

/** An input at a panel: a pressed key, a hand that waves in front of it, or the state of a wired contact. */
export interface KeyPress {
  key: number;
  screen?: number;
  state?: number;
  wave?: "left" | "right";
  /** Whether the key is held down. */
  long?: boolean;
}

/** Reaction of a panel to an input. */
export interface KeyAction {
  /** The devices that it toggles. */
  toggles?: KeyTarget[];
  /** The actions that it runs, in the format of scenes. */
  actions?: Fields[];
  /** The actions that it runs, in the format of LCD panels and stem nodes. */
  controls?: Fields[];
  /** The state that the panel reports. */
  report?: Fields;
}
