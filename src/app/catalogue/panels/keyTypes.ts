import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

/** Types of a panel's buttons: running a scene, or only reporting a press. All other types control a device. */
export const SCENE_KEY = 0;
export const REPORT_KEY = 255;

/**
 * Returns the stored buttons or screens of a panel. Converts their names to strings, because names of digits may have
 * been stored as numbers.
 */
export const namedRecords = (list: unknown, name: "button_name" | "screen_name"): Fields[] =>
  recordsIn(list).map((item) => (typeof item[name] === "number" ? { ...item, [name]: String(item[name]) } : item));
