import type { Look } from "../../picture/picture";

/** Colour is kept for what is on: a device without an on or off stays pale. */
export function lookOf(switchState: boolean | string, isOffline = false): Look | undefined {
  if (isOffline) return "offline";
  if (typeof switchState === "string") return "plain";
  return switchState ? undefined : "off";
}
