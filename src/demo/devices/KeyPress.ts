import type { Fields, Id } from "#app/base/records";

/** A device, or one of its channels or indoor units. */
export interface KeyTarget {
  deviceKey: string;
  channel?: Id;
  outdoorAddr?: Id;
  /** One track of a double curtain, which else moves as a whole. */
  track?: Id;
}

/** What is done to a panel: a key is pressed, a hand waved before it, a contact wired to it takes a state. */
export interface KeyPress {
  key: number;
  screen?: number;
  state?: number;
  wave?: "left" | "right";
  /** The key is held down. */
  long?: boolean;
}

/** What comes of it. */
export interface KeyAction {
  /** What it switches over. */
  toggles?: KeyTarget[];
  /** What it has devices do: actions as scenes have them. */
  actions?: Fields[];
  /** The same as LCD panels and stem nodes keep it. */
  controls?: Fields[];
  /** What the panel reports. */
  report?: Fields;
}
