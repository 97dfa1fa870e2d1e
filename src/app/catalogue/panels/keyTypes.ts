import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

/** Types of a panel's keys: one runs a scene, one only tells that it was pressed; all others control a device. */
export const SCENE_KEY = 0;
export const REPORT_KEY = 255;

/** Keys or screens as a panel keeps them. A name of digits may have been stored as a number. */
export const namedRecords = (list: unknown, name: "button_name" | "screen_name"): Fields[] =>
  recordsIn(list).map((item) => (typeof item[name] === "number" ? { ...item, [name]: String(item[name]) } : item));
