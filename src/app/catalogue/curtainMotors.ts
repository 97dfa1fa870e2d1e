import type { Motor } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";

/** Last operation that was sent to a motor. */
export type Operation = "on" | "off" | "stop";

/** For devices with a single motor. */
export const oneMotor: Motor = { field: "curtain_operation" };

/** Returns the motor of a track, for devices with two tracks. The motor runs for at most 60 s per command. */
export const motorOfTrack = (track: 1 | 2): Motor => ({
  field: `curtain_ch${track}_operation`,
  more: { [`curtain_ch${track}_time`]: 60 },
});

export const operationCommand = ({ field, more }: Motor, operation: Operation): Fields => ({
  [field]: operation,
  ...more,
});

/** Returns the command that moves a curtain to an opening percent. Not all curtains support it. */
export const openingCommand = (curtain_percent: number): Fields => ({ curtain_percent });

/** Reads a motor's operation. Any value other than "on" and "off" means that it is stopped. */
export const operationOf = (value: unknown): Operation => (value === "on" || value === "off" ? value : "stop");

/** Reported instead of an opening percent if the motor couldn't execute the command. */
const CONTROL_FAIL = 255;

/** Returns the opening percent, `undefined` if unknown. An empty string means closed. */
export function openingOf(value: unknown): number | undefined {
  return value === undefined || Number(value) === CONTROL_FAIL ? undefined : Number(value) || 0;
}

/** Returns the operation that leads to this opening percent. */
export function operationAt(opening: number | undefined): Operation {
  if (opening === 100) return "on";
  return opening === 0 ? "off" : "stop";
}
