import type { Motor } from "#app/base/attachInfo";
import type { Fields } from "#app/base/records";

/** What a motor was last told to do. */
export type Operation = "on" | "off" | "stop";

/** The only motor of its device. */
export const oneMotor: Motor = { field: "curtain_operation" };

/** A motor that its device numbers; it runs for at most so many seconds. */
export const trackMotor = (track: 1 | 2): Motor => ({
  field: `curtain_ch${track}_operation`,
  more: { [`curtain_ch${track}_time`]: 60 },
});

export const operationCommand = ({ field, more }: Motor, operation: Operation): Fields => ({
  [field]: operation,
  ...more,
});

/** Has a curtain that is told openings go there, in percent. */
export const openingCommand = (curtain_percent: number): Fields => ({ curtain_percent });

/** A motor that is neither opening nor closing stands still. */
export const operationOf = (value: unknown): Operation => (value === "on" || value === "off" ? value : "stop");

/** Comes in place of an opening when a motor could not do what it was told. */
const CONTROL_FAIL = 255;

/** How far open a curtain is, in percent; nothing when it doesn't know. An empty text counts as closed. */
export function openingOf(value: unknown): number | undefined {
  return value === undefined || Number(value) === CONTROL_FAIL ? undefined : Number(value) || 0;
}

/** What has brought a motor to this opening. */
export function operationAt(opening: number | undefined): Operation {
  if (opening === 100) return "on";
  return opening === 0 ? "off" : "stop";
}
